import type { Page } from "playwright-core";

/**
 * Holds back all of the page's timers with exactly this duration until `release`, so that a test can act before them
 * even on a slow machine.
 */
export async function holdTimers(page: Page, milliseconds: number): Promise<{ release(): Promise<void> }> {
  await page.evaluate((heldTime) => {
    const { setTimeout } = window;
    const held: (() => void)[] = [];
    const after = (act: () => void, time: number) =>
      time === heldTime ? held.push(act) : setTimeout(act, time);
    const release = () => {
      Object.assign(window, { setTimeout });
      for (const act of held) act();
    };
    Object.assign(window, { setTimeout: after, release });
  }, milliseconds);
  return { release: () => page.evaluate("release()") };
}
