import { observer } from "mobx-react-lite";
import { useRef } from "react";
import { addressOf } from "../base/address-of";
import { BorderedText } from "../kit/bordered-text";
import { CanvasPreview } from "../kit/canvas-preview";
import { FitText } from "../kit/fit-text";
import { GreenButtonContainer } from "../kit/green-button-container";
import { VideoIcon } from "../kit/icons";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { Later } from "../navigation/later";
import { S } from "../texts/s";
import { groupReward, groupRewardWithVideo } from "./casual-game-store";
import type { OpenedCasualGame } from "./opened-casual-game";
import "./level-finished-widget.css";

interface LevelFinishedProps {
  opened: OpenedCasualGame;
  /** `from` is the coin on the button that the player has tapped. */
  onTap: (withVideo: boolean, from: Element) => Promise<void> | undefined;
}

const Coin = ({ coinRef }: { coinRef: React.Ref<HTMLImageElement> }) => (
  <img ref={coinRef} src={addressOf("assets/images/game_over/coin.webp")} alt="" />
);

/** The end of a group of levels: the last picture, and the reward, which is larger with a video. */
export const LevelFinishedWidget = observer(({ opened, onTap }: LevelFinishedProps) => {
  const solved = opened.game.seen?.preview;
  const plainCoin = useRef<HTMLImageElement>(null);
  const videoCoin = useRef<HTMLImageElement>(null);
  const tap = (withVideo: boolean) => () => {
    const from = (withVideo ? videoCoin : plainCoin).current;
    return from ? onTap(withVideo, from) : undefined;
  };
  return (
    <div className="level-finished" data-leaving={opened.game.isLeaving || undefined}>
      <div className="level-finished-picture">
        <img src={addressOf("assets/images/game_over/crown.webp")} alt="" className="level-finished-crown" />
        <Later>
          <BorderedText strokeWidth={6} className="level-finished-title">
            <FitText>{S.block_jigsaw_completed}</FitText>
          </BorderedText>
        </Later>
        <span className="level-finished-frame">
          {solved && <CanvasPreview view={solved} className="level-finished-board" />}
        </span>
        <Later>
          <span className="level-finished-reward">
            <Coin coinRef={plainCoin} />
            <bdi>+{groupReward}</bdi>
          </span>
        </Later>
      </div>
      <Later>
        <div className="level-finished-buttons">
          {opened.services.ads.hasAds && (
            <TapEffectBtn onTap={tap(true)}>
              <GreenButtonContainer className="level-finished-claim">
                <VideoIcon />
                <FitText>{S.claim}</FitText>
                <Coin coinRef={videoCoin} />
                {groupRewardWithVideo}
              </GreenButtonContainer>
            </TapEffectBtn>
          )}
          <TapEffectBtn onTap={tap(false)} className="level-finished-continue">
            {S.extra_change_continue}
          </TapEffectBtn>
        </div>
      </Later>
    </div>
  );
});
