import type { CSSProperties } from "react";
import { AdsStore } from "../ads/ads-store";
import { logAdBtn } from "../ads/log-ad-btn";
import { WatchVideoAdsResult } from "../ads/watch-ad";
import { addressOf } from "../base/address-of";
import { argbToCss } from "../base/colour";
import { Injector } from "../base/injector";
import { PropertyStore } from "../economy/property-store";
import { DialogUtils } from "../kit/dialog-utils";
import { FitText } from "../kit/fit-text";
import { HeartBeat } from "../kit/heart-beat";
import { CloseIcon, VideoIcon } from "../kit/icons";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { ThemeStore } from "../skins/theme-store";
import { S } from "../texts/s";
import { openShop } from "./open-shop";
import "./property-exchange-dialog.css";

/** In milliseconds. */
const lively = { firstPause: 1195, pulse: 530, nextPause: 1770 };

type Property = "rotate" | "refresh";

export const showPropertyExchangeDialog = (property: Property): Promise<void> =>
  DialogUtils.showFullScreenDialog<void>(
    (close) => <PropertyExchangeDialog property={property} close={close} />,
    "property_exchange",
  );

interface PropertyExchangeDialogProps {
  property: Property;
  close: () => void;
}

function PropertyExchangeDialog({ property, close }: PropertyExchangeDialogProps) {
  const watch = async () => {
    const scene = `free_prop_${property}`;
    logAdBtn("clk", scene);
    if ((await Injector.provide(AdsStore).watchRewardAdV2(scene)) !== WatchVideoAdsResult.rewarded) return;
    void Injector.provide(PropertyStore).rewarded("ads", { [property]: 1 });
    Injector.provide(AnalyticsUtil).logEventEx("rad_rewarded", { itemCategory: scene });
    close();
  };
  const goToShop = () => {
    close();
    openShop();
  };
  return (
    <div className="exchange" style={coloursOf(Injector.provide(ThemeStore))}>
      <section className="exchange-card">
        <h1>
          <FitText smallest={12}>
            {property === "rotate" ? S.purchase_exchange_rotate : S.purchase_exchange_refresh}
          </FitText>
        </h1>
        <div className="exchange-panel">
          <img src={addressOf(`assets/images/purchase/ic_coin_purchase_${property}.png`)} alt="" />
          <bdi className="exchange-count">+1</bdi>
          <HeartBeat rhythm={lively}>
            <TapEffectBtn onTap={watch}>
              <span className="exchange-button exchange-video">
                <FitText>{S.free}</FitText>
                <VideoIcon />
              </span>
            </TapEffectBtn>
          </HeartBeat>
        </div>
        <div className="exchange-panel">
          <img
            src={addressOf("assets/images/purchase/ic_coin_purchase_4.webp")}
            alt=""
            className="exchange-purse"
          />
          <TapEffectBtn onTap={goToShop}>
            <span className="exchange-button exchange-shop">
              <FitText>{S.more}</FitText>
            </span>
          </TapEffectBtn>
        </div>
        <TapEffectBtn onTap={close} className="exchange-close" aria-label={S.cancel}>
          <span>
            <CloseIcon />
          </span>
        </TapEffectBtn>
      </section>
    </div>
  );
}

const coloursOf = ({ gameTheme }: ThemeStore) =>
  ({
    "--card": argbToCss(gameTheme.gameExchangeDialogBgColor),
    "--rim": argbToCss(gameTheme.gameExchangeDialogBorderColor),
    "--card-shadow": argbToCss(gameTheme.gameExchangeDialogShadowColor),
    "--title": argbToCss(gameTheme.gameExchangeDialogTitleColor),
    "--count": argbToCss(gameTheme.gameExchangeDialogCountColor),
    "--panel": argbToCss(gameTheme.gameExchangeDialogContainerBgColor),
    "--panel-shadow": argbToCss(gameTheme.gameExchangeDialogContainerShadowColor),
    "--close": argbToCss(gameTheme.gameExchangeDialogCloseColor),
    "--close-ground": argbToCss(gameTheme.gameExchangeDialogCloseBgColor),
    "--close-rim": argbToCss(gameTheme.gameExchangeDialogCloseBorderColor),
  }) as CSSProperties;
