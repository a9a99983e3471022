/*
 * Shows two video offers in the same place on the page and moves their coins to the counter.
 * `MiddleOffer` decides which offer is present; the components here only follow its observable
 * values and hand their taps to `take`, which waits for the video, the flight and the count in
 * turn. Both buttons stay in the page all the time, and `OfferTransition` tells the styles whether
 * each one is present, leaving or away.
 */
import { autorun } from "mobx";
import { observer } from "mobx-react-lite";
import { type CSSProperties, type ReactNode, useLayoutEffect, useRef } from "react";
import { addressOf } from "../../base/address-of";
import { argbToCss, gradientToCss } from "../../base/colour";
import { centreOf } from "../../canvas/geometry";
import { CurrencyUtils } from "../../economy/currency-utils";
import { HeartBeat } from "../../kit/heart-beat";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { flyReward } from "../../kit/visual-feast/fly-reward";
import { openIfStillHere } from "../../navigation/open-if-still-here";
import type { GamePlaces } from "../../puzzle/canvas/game-parts";
import type { GameTheme } from "../../skins/game-theme";
import { S } from "../../texts/s";
import { freeVideoCoins, type MiddleOffer } from "./middle-offer";
import "./middle-offer.css";

interface MiddleOfferViewProps {
  offer: MiddleOffer;
  theme: GameTheme;
  places: GamePlaces | undefined;
  /**
   * A function, because it is called only when the coins are about to fly, not during the render.
   */
  page: () => HTMLElement | null;
}

/**
 * The offer between the two props: the coins of a big wipe, or a free video. Both are rendered with the page, because
 * there is no time for it when they appear in the middle of a game.
 */
export const MiddleOfferView = observer(({ offer, theme, places, page }: MiddleOfferViewProps) => {
  // Without places there is no row to put the offers in, so nothing is rendered.
  const row = places?.propRow;
  if (!row) return null;
  /** Lets the coins that the video has earned fly to the counter. */
  const take = async (watch: () => Promise<number>) => {
    // May be 0, for instance when the player turns down the free video. The coins are counted only
    // after `flyReward` has resolved, so the order of these three steps matters.
    const coin = await watch();
    await flyReward(page(), { coin }, { from: centreOf(row), target: places.coin });
    offer.play.countCoins(coin);
  };
  // Hands the position of the row and the colours of the theme to the style sheet as custom
  // properties.
  const style = {
    "--top": `${row.top}px`,
    "--height": `${row.height}px`,
    "--offer-fill": argbToCss(theme.propertyRewardBtnFillColor),
    "--offer-edge": gradientToCss(theme.propertyRewardBtnBorderColors),
    "--offer-badge": argbToCss(theme.propertyRewardBtnAdFillColor),
    "--offer-badge-edge": argbToCss(theme.propertyRewardBtnAdBorderColor),
    "--offer-coins": argbToCss(theme.propertyRewardBtnCoinColor),
    "--offer-time": argbToCss(theme.propertyRewardBtnTimerColor),
  } as CSSProperties;
  // `|| undefined` removes the attribute when the offer isn't paused. React would write `false` as
  // the text "false", and a selector for the bare attribute would still match.
  return (
    <div className="middle-offer" style={style} data-paused={offer.isPaused || undefined}>
      <WipeOffer offer={offer} take={take} />
      <FreeVideo offer={offer} take={take} />
    </div>
  );
});

interface OfferProps {
  offer: MiddleOffer;
  /**
   * Gets the function that starts the video, not its promise, so nothing starts before `take`
   * calls it. The number is the coins earned.
   */
  take: (watch: () => Promise<number>) => Promise<void>;
}

const WipeOffer = observer(({ offer, take }: OfferProps) => {
  const { wipeCoins, offersWipeCoins } = offer;
  // Keeps showing the coins until the button has disappeared, even when they are paid.
  const shownCoins = useRef(0);
  // When `wipeCoins` goes from 30 to 0, this line is skipped and the button still reads 30 while
  // it leaves.
  if (wipeCoins > 0) shownCoins.current = wipeCoins;
  // The tap handler depends on `wipeCoins` and not on `shownCoins`, so a button that is still
  // fading out can't be used again.
  return (
    <OfferTransition className="middle-offer-wipe" isHere={offersWipeCoins}>
      <TapEffectBtn
        aria-label={S.free_coin_hint_title(shownCoins.current)}
        onTap={wipeCoins > 0 ? () => take(() => offer.watchForWipe()) : undefined}
      >
        <span className="middle-offer-face">
          <img className="middle-offer-coin" src={addressOf("assets/images/game_over/coin.webp")} alt="" />
          <b>{shownCoins.current}</b>
          <TimeLeft offer={offer} />
          <span className="middle-offer-badge">
            <img src={addressOf("assets/images/game/ad.webp")} alt="" />
          </span>
        </span>
      </TapEffectBtn>
    </OfferTransition>
  );
});

interface OfferTransitionProps {
  className: string;
  isHere: boolean;
  /** Another offer replaces this one, so it disappears at once. */
  isReplaced?: boolean;
  children: ReactNode;
}

/**
 * Turns the flags into a state for the styles: "away" before the first appearance, "here", and
 * "leaving" from then on until the offer returns or is replaced.
 */
function OfferTransition({ className, isHere, isReplaced = false, children }: OfferTransitionProps) {
  const wasHere = useRef(false);
  // Remembers across renders that the offer has been shown. After `isHere` turns false it stays
  // true, which gives "leaving"; a replacement clears it, which gives "away", and that lasts until
  // the offer is here again. A ref is enough, as the value is only needed during a render that
  // happens anyway.
  wasHere.current = isHere || (wasHere.current && !isReplaced);
  const state = isHere ? "here" : wasHere.current ? "leaving" : "away";
  return (
    <div className={className} data-state={state}>
      {children}
    </div>
  );
}

/** Changes ten times a second in the middle of a game, so it updates the text without rendering. */
function TimeLeft({ offer }: { offer: MiddleOffer }) {
  const element = useRef<HTMLElement>(null);
  // A layout effect runs before the browser paints, and `autorun` runs at once, so the element is
  // never seen without its text.
  useLayoutEffect(() => {
    // React renders the element empty and doesn't know of this text node, so a later render of the
    // parent leaves it in place.
    const text = new Text();
    element.current?.replaceChildren(text);
    // Only this function reads `leftMilliseconds`, so a tick changes the text without rendering
    // `WipeOffer`. The returned disposer ends the subscription when the component goes or gets
    // another offer.
    return autorun(() => {
      text.data = `${CurrencyUtils.formatDouble(offer.leftMilliseconds / 1000)}s`;
    });
  }, [offer]);
  return <i ref={element} />;
}

/**
 * The coins of a wipe take precedence: as soon as `wipeCoins` is above 0, this button goes
 * straight to "away" instead of "leaving". It can be tapped, and its heart beats, only while the
 * offer stands.
 */
const FreeVideo = observer(({ offer, take }: OfferProps) => {
  const { offersFreeVideo, wipeCoins } = offer;
  return (
    <OfferTransition className="middle-offer-video" isHere={offersFreeVideo} isReplaced={wipeCoins > 0}>
      <TapEffectBtn
        aria-label={S.free_coin_hint_title(freeVideoCoins)}
        onTap={offersFreeVideo ? () => take(() => watchForFree(offer)) : undefined}
      >
        <HeartBeat pulses={offersFreeVideo}>
          <img className="middle-offer-free" src={addressOf("assets/images/game/free_ad.svg")} alt="" />
        </HeartBeat>
      </TapEffectBtn>
    </OfferTransition>
  );
});

/**
 * Asks before the video and returns the coins earned, or 0 without the player's consent.
 */
async function watchForFree(offer: MiddleOffer): Promise<number> {
  // Stays false if the dialog is never opened, so no video starts in that case either.
  let isWanted = false;
  await openIfStillHere(import("../../shop/free-coin-hint-dialog"), async ({ confirmVideoForCoins }) => {
    isWanted = await confirmVideoForCoins(freeVideoCoins);
  });
  return isWanted ? offer.watchForFree() : 0;
}
