import { useState } from "react";
import { inTime } from "../base/in-time";
import { Injector } from "../base/injector";
import { makeWayForNewVersion } from "../device/new-version";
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

/** Leads home, or where the page tells it to. */
export const LoadBackBtn = ({ onTap = goHome }: { onTap?: (() => void) | undefined }) => (
  <TapEffectBtn onTap={onTap}>
    <GreenButtonContainer className="load-failed-back">
      <FitText>{S.load_failed_back}</FitText>
    </GreenButtonContainer>
  </TapEffectBtn>
);

interface LoadFailedProps {
  /** The loading blocks hop until it is done. */
  onRetry: () => unknown;
  /** Where BACK leads instead of home. */
  onBack?: () => void;
}

/**
 * What a page needs hasn't come: the player tries again, or goes back. A page that was open for long may ask for what only
 * an older version had.
 */
export function LoadFailed({ onRetry, onBack }: LoadFailedProps) {
  const [isTrying, setTrying] = useState(false);
  const retry = async () => {
    setTrying(true);
    await inTime(makeWayForNewVersion());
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

/** Stands before a game whose level hasn't come. Answers false when the player has gone home. */
export const showLoadFailedDialog = async (): Promise<boolean> =>
  (await DialogUtils.showFullScreenDialog<true>((close) => <LevelMissing close={close} />, "load_failed", {
    barrierColor: 0xb3000000,
    mayPop: () => false,
  })) === true;

function LevelMissing({ close }: { close: (wantsRetry: true) => void }) {
  return (
    <div className="load-notice">
      {/* Nothing changes any more while the dialog goes. */}
      <LoadFailed onRetry={() => new Promise(() => close(true))} />
    </div>
  );
}
