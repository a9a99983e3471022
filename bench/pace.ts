import type { Browser } from "playwright-core";

/** How long a slow phone takes to lay out the list below, in milliseconds. */
const onSlowPhone = 7;

/** Returns how many times slower a slow phone is than this computer at the moment. */
export async function measureSlowdown(browser: Browser): Promise<number> {
  const page = await browser.newPage();
  const onThisComputer = await page.evaluate(layOutLists);
  await page.close();
  return onSlowPhone / onThisComputer;
}

/**
 * Runs in the browser. Returns the median time for laying out a list after a pause as between two frames: computers
 * differ more in how fast they resume work than in raw speed.
 */
async function layOutLists(): Promise<number> {
  const times: number[] = [];
  while (times.length < 150) {
    await new Promise((resolve) => setTimeout(resolve, 12));
    const start = performance.now();
    const list = document.createElement("div");
    for (let row = 0; row < 150; row++) {
      const text = document.createElement("p");
      text.textContent = `row ${row}`;
      text.style.fontSize = `${10 + (row % 20)}px`;
      list.append(text);
    }
    document.body.append(list);
    list.getBoundingClientRect();
    list.remove();
    times.push(performance.now() - start);
  }
  times.sort((a, b) => a - b);
  return times[times.length / 2] as number;
}
