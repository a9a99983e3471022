import { inTime } from "../base/in-time";
import { Injector } from "../base/injector";
import { makeWayForNewVersion } from "../device/new-version";
import { DialogUtils } from "../kit/dialog-utils";
import { FitText } from "../kit/fit-text";
import { GreenButtonContainer } from "../kit/green-button-container";
import { OfflineIcon } from "../kit/icons";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";
import { S } from "../texts/s";
import "./load-failed.css";

/**
 * What a game needs hasn't come: the player tries again, or goes home. A page that was open for long may ask for what only
 * an older version had.
 */
export const LoadFailed = ({ onRetry }: { onRetry: () => void }) => (
  <>
    <span className="load-failed-sign">
      <OfflineIcon />
    </span>
    <p>{S.load_failed_network}</p>
    <div className="load-failed-buttons">
      <TapEffectBtn onTap={() => void Injector.provide(RouteUtils).push(routePaths.home.path())}>
        <GreenButtonContainer className="load-failed-back">
          <FitText>{S.load_failed_back}</FitText>
        </GreenButtonContainer>
      </TapEffectBtn>
      <TapEffectBtn onTap={() => void inTime(makeWayForNewVersion()).then(onRetry)}>
        <GreenButtonContainer>
          <FitText>{S.retry}</FitText>
        </GreenButtonContainer>
      </TapEffectBtn>
    </div>
  </>
);

/** Stands before a game whose level hasn't come. Answers false when the player has gone home. */
export const showLoadFailedDialog = async (): Promise<boolean> =>
  (await DialogUtils.showFullScreenDialog<true>((close) => <LevelMissing close={close} />, "load_failed", {
    barrierColor: "#000000b3",
    mayPop: () => false,
  })) === true;

function LevelMissing({ close }: { close: (wantsRetry: true) => void }) {
  return (
    <div className="load-notice">
      <LoadFailed onRetry={() => close(true)} />
    </div>
  );
}
