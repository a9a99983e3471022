import { inTime } from "../base/in-time";
import { Injector } from "../base/injector";
import { showReviveDialog } from "../classic/revive/revive-dialog";
import { showGameResult } from "../classic/show-game-result";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { showGameOverDialog } from "./game-over-dialog";
import type { OpenedGame } from "./opened-game";

/** What follows when the player has seen that nothing fits any more: they go on with the game, or look back at it. */
export async function endOfGame(played: OpenedGame): Promise<void> {
  const { store, game, lifecycle } = played;
  const { ads } = played.services;
  const { round } = store.engine;
  // It comes while the player is asked: between two dialogs, waiting would let light in.
  const climb = store.beatenBest === "total" ? inTime(import("../ranking/ranking-anim")) : undefined;
  // Whoever goes on with the game doesn't miss it.
  climb?.catch(() => {});
  if (ads.hasAds && store.play.canRevive && (await showReviveDialog("endless_revive", { round }))) {
    store.play.countRevive();
    await game.revive();
    return;
  }
  store.finishGame();
  const hasClimbed = await showClimb(played, climb);
  // The player may have gone home while its code came.
  if (lifecycle.isClosed) return;
  const celebrates = store.beatenBest === "total" && !hasClimbed;
  await showGameResult(ads, () => showGameOverDialog(store, game.objects?.board, celebrates));
  // The next game has begun.
  if (!store.play.gameOver) void ads.showInterstitial("endless_over_restart");
}

/** A new best of all time is celebrated while it moves the player up among the others, if there are any to see. */
async function showClimb(
  { store, lifecycle }: OpenedGame,
  climb: Promise<typeof import("../ranking/ranking-anim") | undefined> | undefined,
): Promise<boolean> {
  const { recordBefore, engine } = store;
  if (!climb || !recordBefore) return false;
  try {
    const code = await climb;
    if (!code || lifecycle.isClosed) return false;
    return await code.showRankingAnim(recordBefore, engine.score);
  } catch (error) {
    Injector.provide(CrashlyticsUtils).recordError(error, "leaderboard climb");
    return false;
  }
}
