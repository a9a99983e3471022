import type { Page } from "playwright-core";

/**
 * From now on, what the page would do after exactly so many milliseconds waits until it is released: on a slow machine
 * nothing else would come before it for certain.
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
