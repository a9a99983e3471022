/*
 * Offers one prop in return for a video, with the shop as the alternative. The chosen `property`
 * selects the picture and the offer text, names the ad scene, and is also the key of the counter
 * that grows in `PropertyStore`. Watching credits the prop and closes the dialog, whereas the
 * second button closes it and moves on to the shop.
 */
import { runInAction } from "mobx";
import { AdsStore } from "../ads/ads-store";
import { logAdBtn } from "../ads/log-ad-btn";
import { watchVideo } from "../ads/watch-video";
import { addressOf } from "../base/address-of";
import { Injector } from "../base/injector";
import { PropertyStore } from "../economy/property-store";
import { type GameProp, gameProps } from "../economy/reward-kinds";
import { DialogCloseButton } from "../kit/dialog-close-button";
import { DialogUtils } from "../kit/dialog-utils";
import { FitText } from "../kit/fit-text";
import { GreenButtonContainer } from "../kit/green-button-container";
import { HeartBeat } from "../kit/heart-beat";
import { VideoIcon } from "../kit/icons";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { ThemeDialogContainer } from "../kit/theme-dialog-container";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { S } from "../texts/s";
import { openShop } from "./open-shop";
import "../kit/quiet-button.css";
import "./property-exchange-dialog.css";

/** In milliseconds. */
const lively = { firstPause: 1195, pulse: 530, nextPause: 1770 };

/**
 * The promise carries no result, so a caller learns that the dialog has ended but not whether a
 * prop was earned.
 */
export const showPropertyExchangeDialog = (property: GameProp): Promise<void> =>
  DialogUtils.showFullScreenDialog<void>(
    (close) => <PropertyExchangeDialog property={property} close={close} />,
    "property_exchange",
  );

interface PropertyExchangeDialogProps {
  property: GameProp;
  close: () => void;
}

function PropertyExchangeDialog({ property, close }: PropertyExchangeDialogProps) {
  const { picture, offer } = gameProps[property];
  // One scene string serves the click log, the video and the reward event, so the three can be
  // matched in analytics; `rotate` gives `free_prop_rotate`.
  const watch = async () => {
    const scene = `free_prop_${property}`;
    logAdBtn("clk", scene);
    // Without a finished video nothing is credited or logged as a reward, and the dialog stays
    // open for another try.
    if (!(await watchVideo(Injector.provide(AdsStore), scene))) return;
    // It replaces a prop that the player would have bought, so analytics doesn't count it as earned.
    runInAction(() => {
      // Needs its own action, since code after an `await` no longer belongs to any action that was
      // running before it. The counter is raised directly instead of through `rewarded`.
      Injector.provide(PropertyStore)[property] += 1;
    });
    Injector.provide(AnalyticsUtil).logEventEx("rad_rewarded", { itemCategory: scene });
    close();
  };
  // Closes before pushing, so the dialog is asked to go while the shop isn't yet on top of it.
  const goToShop = () => {
    close();
    openShop();
  };
  return (
    <div className="exchange">
      <ThemeDialogContainer className="exchange-card">
        <h1>
          <FitText smallest={12}>{offer()}</FitText>
        </h1>
        <DialogCloseButton onTap={close} />
        <div className="dialog-panel">
          <img src={addressOf(picture)} alt="" />
          <bdi>+1</bdi>
          <TapEffectBtn onTap={watch}>
            <HeartBeat rhythm={lively}>
              <GreenButtonContainer className="exchange-button">
                <FitText>{S.free}</FitText>
                <VideoIcon />
              </GreenButtonContainer>
            </HeartBeat>
          </TapEffectBtn>
        </div>
        <div className="dialog-panel">
          <img
            src={addressOf("assets/images/purchase/ic_coin_purchase_4.webp")}
            alt=""
            className="exchange-purse"
          />
          <TapEffectBtn onTap={goToShop}>
            <span className="quiet-button exchange-button">
              <FitText>{S.more}</FitText>
            </span>
          </TapEffectBtn>
        </div>
      </ThemeDialogContainer>
    </div>
  );
}
