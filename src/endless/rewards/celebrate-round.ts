import { when } from "mobx";
import { pause } from "../../base/clock";
import { freeMoment } from "../../classic/free-moment";
import { flyReward } from "../../kit/visual-feast/fly-reward";
import { flightStart, RoundToast } from "../../puzzle/canvas/praise/round-toast";
import type { CompletedRound } from "../game-store";
import type { OpenedGame } from "../opened-game";
import { RoundReports } from "./round-reports";
import { showRoundRewardDialog } from "./round-reward-dialog";

// In milliseconds.
/** The drop that completed the round is shown first. */
const firstMoment = 900;
/** From then on until the score panel shows the new multiplier. */
const restOfBanner = 900;

const darkness = 0.7;

/** Celebrates a completed round: its chest, the banner of the next one, and the coins flying to the counter. */
export async function celebrateRound(played: OpenedGame, { round, coins }: CompletedRound): Promise<void> {
  const { store, game, services, lifecycle, offer } = played;
  const { engine } = store;
  const { clock, ads, vibration } = services;
  game.objects?.parts.bar.celebrateRound(round);
  await pause(clock, firstMoment);
  let paid = coins;
  const goesOn = () => !lifecycle.isClosed && !engine.isOver && engine.round > round;
  // Waits until nothing covers the game any more.
  if (await freeMoment(game, goesOn, () => store.isCelebrating || !lifecycle.isInFront)) {
    vibration.onEnd();
    offer.pauseTimerAnim();
    const lighten = game.shade.darken(darkness);
    if (ads.hasAds) {
      const multiply = (multiple: number) => {
        store.play.pay(coins * (multiple - 1), "round_extra_reward");
        paid = coins * multiple;
      };
      const reward = {
        coins,
        config: store.rounds,
        box: game.places?.rewardBox,
        showBox: (show: boolean) => game.objects?.parts.bar.showRewardBox(show),
        multiply,
      };
      await showRoundRewardDialog(reward, new RoundReports(round, services));
    }
    await announce(played, lighten);
    offer.resumeTimerAnim();
  }
  game.objects?.parts.bar.endCelebration(round);
  const { rewardBox, coin } = game.places ?? {};
  const from = rewardBox && { x: rewardBox.left, y: rewardBox.top };
  await flyReward(played.page(), { coin: paid }, { from, target: coin });
  store.play.countCoins(paid);
}

async function announce({ game, services }: OpenedGame, lighten: () => void): Promise<void> {
  const { objects } = game;
  if (!objects) return lighten();
  const { scene, parts, tray } = objects;
  parts.praise.toasts.show(new RoundToast(scene, parts.bar.score));
  // A player who picks up a piece needs light.
  const stopWatching = when(() => tray.isInHand, lighten);
  await pause(services.clock, 1000 * flightStart);
  stopWatching();
  lighten();
  await pause(services.clock, restOfBanner);
}
