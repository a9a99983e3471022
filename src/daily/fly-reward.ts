import type { LevelReward } from "../economy/level-reward";
import type { SoundUtil } from "../feedback/sound-util";
import { AddCoinWidget } from "../kit/visual-feast/add-coin-widget";

interface Way {
  readonly from: Element | null;
  /** The counter's picture. */
  readonly target: Element | null;
}

const flying = {
  coin: "assets/images/game_over/coin.webp",
  refresh: "assets/images/purchase/ic_coin_purchase_refresh.png",
  rotate: "assets/images/purchase/ic_coin_purchase_rotate.png",
  hint: "assets/images/purchase/ic_coin_purchase_hint.webp",
};

/** Shows a reward that is paid already on its way over the page, one kind after the other. */
export async function flyReward(
  page: HTMLElement,
  reward: Partial<LevelReward>,
  { from, target }: Way,
  sounds: Pick<SoundUtil, "playOnCoin">,
): Promise<void> {
  if (!from) return;
  for (const kind of ["coin", "rotate", "refresh", "hint"] as const) {
    const amount = reward[kind] ?? 0;
    if (amount <= 0) continue;
    sounds.playOnCoin();
    await AddCoinWidget.runAnimation(page, flying[kind], amount, { from, target });
  }
}
