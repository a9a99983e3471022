import { Injector } from "../base/injector";
import { withTimeout } from "../base/with-timeout";
import { showReviveDialog } from "../classic/revive/revive-dialog";
import { showGameResult } from "../classic/show-game-result";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { showGameOverDialog } from "./game-over-dialog";
import type { OpenedGame } from "./opened-game";

/** Called when the player has seen that nothing fits any more: they can revive the game, or see its result. */
export async function endOfGame(played: OpenedGame): Promise<void> {
  const { store, game, lifecycle } = played;
  const { ads } = played.services;
  const { round } = store.engine;
  // Loads while the player is asked whether to continue: waiting between the two dialogs would let the page flash.
  const climb = store.beatenBest === "total" ? withTimeout(import("../ranking/ranking-anim")) : undefined;
  // If the player continues the game, a failure doesn't matter.
  climb?.catch(() => {});
  if (ads.hasAds && store.play.canRevive && (await showReviveDialog("endless_revive", { round }))) {
    store.play.countRevive();
    await game.revive();
    return;
  }
  store.finishGame();
  const hasClimbed = await showClimb(played, climb);
  // The player may have gone home while the code was loading.
  if (lifecycle.isClosed) return;
  const celebrates = store.beatenBest === "total" && !hasClimbed;
  await showGameResult(ads, () => showGameOverDialog(store, game.objects?.board, celebrates));
  // The next game has started.
  if (!store.play.gameOver) void ads.showInterstitial("endless_over_restart");
}

/** Celebrates a new best of all time with the player's climb on the leaderboard, if there are other players to show. */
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
