import { useState } from "react";
import { Injector } from "../base/injector";
import { withTimeout } from "../base/with-timeout";
import { reloadIfOutdated } from "../device/new-version";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";
import { S } from "../texts/s";
import { DialogUtils } from "./dialog-utils";
import { FitText } from "./fit-text";
import { GreenButtonContainer } from "./green-button-container";
import { OfflineIcon } from "./icons";
import { LoadingBlocks } from "./loading-blocks";
import { TapEffectBtn } from "./tap-effect-btn";
import "./load-failed.css";

const goHome = () => void Injector.provide(RouteUtils).push(routePaths.home.path());

/** Returns home, or does what the page wants instead. */
export const LoadBackBtn = ({ onTap = goHome }: { onTap?: (() => void) | undefined }) => (
  <TapEffectBtn onTap={onTap}>
    <GreenButtonContainer className="load-failed-back">
      <FitText>{S.load_failed_back}</FitText>
    </GreenButtonContainer>
  </TapEffectBtn>
);

interface LoadFailedProps {
  /** The loading blocks are shown until it has finished. */
  onRetry: () => unknown;
  /** What BACK does instead of going home. */
  onBack?: () => void;
}

/**
 * Shown if a page's files couldn't be loaded: the player can retry or go back. A page that was open for long may need
 * files that only an older version had.
 */
export function LoadFailed({ onRetry, onBack }: LoadFailedProps) {
  const [isTrying, setTrying] = useState(false);
  const retry = async () => {
    setTrying(true);
    await withTimeout(reloadIfOutdated());
    await onRetry();
    setTrying(false);
  };
  if (isTrying) return <LoadingBlocks />;
  return (
    <>
      <span className="load-failed-sign">
        <OfflineIcon />
      </span>
      <p>{S.load_failed_network}</p>
      <div className="load-failed-buttons">
        <LoadBackBtn onTap={onBack} />
        <TapEffectBtn onTap={retry}>
          <GreenButtonContainer>
            <FitText>{S.retry}</FitText>
          </GreenButtonContainer>
        </TapEffectBtn>
      </div>
    </>
  );
}

/** Shown if a game's level couldn't be loaded. Resolves to false when the player has gone home. */
export const showLoadFailedDialog = async (): Promise<boolean> =>
  (await DialogUtils.showFullScreenDialog<true>((close) => <LevelMissing close={close} />, "load_failed", {
    barrierColor: 0xb3000000,
    mayPop: () => false,
  })) === true;

function LevelMissing({ close }: { close: (wantsRetry: true) => void }) {
  return (
    <div className="load-notice">
      {/* The dialog must not change any more while it closes. */}
      <LoadFailed onRetry={() => new Promise(() => close(true))} />
    </div>
  );
}
