import type { Locator } from "playwright-core";

/** Taps what takes taps now, and so quickly that nothing comes in between on a busy machine either. */
export async function tapQuickly(target: Locator, taps: number): Promise<void> {
  await target.click({ trial: true });
  await target.evaluate((element, taps) => {
    for (let tap = 0; tap < taps; tap++) (element as HTMLElement).click();
  }, taps);
}
