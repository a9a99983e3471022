import type { Locator } from "playwright-core";

/** Waits until the target takes taps, and taps it so quickly that nothing happens in between, even on a busy machine. */
export async function tapQuickly(target: Locator, taps: number): Promise<void> {
  await target.click({ trial: true });
  await target.evaluate((element, taps) => {
    for (let tap = 0; tap < taps; tap++) (element as HTMLElement).click();
  }, taps);
}
