import { pause } from "../../base/clock";
import { flyReward } from "../../kit/visual-feast/fly-reward";
import { RoundToast } from "../../puzzle/canvas/praise/round-toast";
import type { CompletedRound } from "../game-store";
import type { OpenedGame } from "../opened-game";
import { RoundReports } from "./round-reports";
import { showRoundRewardDialog } from "./round-reward-dialog";

// In milliseconds.
/** The drop that completed the round has its moment first, or the best that it beat. */
const firstMoment = { praise: 900, celebration: 2700 };
/** Until the score panel shows the new multiple. */
const bannerTime = 2100;
const patience = 100;

/** Celebrates a completed round: its chest, the banner of the next one, and the coins on their way to the counter. */
export async function celebrateRound(played: OpenedGame, { round, coins }: CompletedRound): Promise<void> {
  const { store, game, services } = played;
  const { clock, ads } = services;
  game.objects?.parts.bar.celebrateRound(round);
  await pause(clock, store.isCelebrating ? firstMoment.celebration : firstMoment.praise);
  // Nobody loses the piece that they hold.
  while (game.objects?.dragging.isTouched) await pause(clock, patience);

  if (played.lifecycle.isInFront && !store.engine.isOver) {
    const { rounds } = store;
    if (ads.hasAds) {
      const reward = { coins, config: rounds, box: game.places?.rewardBox };
      await showRoundRewardDialog(reward, new RoundReports(round, services));
    }
    await announce(played);
  }
  game.objects?.parts.bar.endCelebration(round);
  const { rewardBox, coin } = game.places ?? {};
  const from = rewardBox && { x: rewardBox.left, y: rewardBox.top };
  await flyReward(played.page(), { coin: coins }, { from, target: coin });
}

async function announce({ game, services }: OpenedGame): Promise<void> {
  const { objects } = game;
  if (!objects) return;
  const { scene, parts } = objects;
  parts.praise.toasts.show(new RoundToast(scene, parts.bar.score));
  await pause(services.clock, bannerTime);
}
