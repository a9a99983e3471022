import { Injector } from "../../base/injector";
import type { Point, Rect } from "../../canvas/geometry";
import type { LevelReward } from "../../economy/level-reward";
import { rewardKinds } from "../../economy/reward-kinds";
import { SoundUtil } from "../../feedback/sound-util";
import { rewardPictures } from "../../skins/reward-pictures";
import { ThemeStore } from "../../skins/theme-store";
import { AddCoinWidget } from "./add-coin-widget";

interface Way {
  readonly from: Element | Point | null | undefined;
  /** The counter's picture. */
  readonly target: Element | Rect | null | undefined;
}

/** Shows and sounds a reward that is already credited on its way over the page, one kind after the other. */
export async function flyReward(
  page: HTMLElement | null,
  reward: Partial<LevelReward>,
  { from, target }: Way,
): Promise<void> {
  if (!page || !from) return;
  const pictures = rewardPictures(Injector.provide(ThemeStore).gameTheme);
  for (const kind of rewardKinds) {
    const amount = reward[kind] ?? 0;
    if (amount <= 0) continue;
    Injector.provide(SoundUtil).playOnCoin();
    await AddCoinWidget.runAnimation(page, pictures[kind], amount, { from, target });
  }
}
