import type { Page } from "playwright-core";

/** Sends a request to the browser's database. */
export const request = (page: Page, store: string, name: "put" | "getAll", ...parameters: unknown[]) =>
  page.evaluate(
    ([store, name, values]) =>
      new Promise((resolve) => {
        const opening = indexedDB.open("storage");
        opening.onsuccess = () => {
          const texts = opening.result.transaction(store, "readwrite").objectStore(store);
          const asked = name === "put" ? texts.put(values[0], values[1] as IDBValidKey) : texts.getAll();
          asked.onsuccess = () => resolve(asked.result);
        };
      }),
    [store, name, parameters] as const,
  );

/** Waits until everything that the player sees is stored, which happens just after its frame. */
export async function whenStored(page: Page): Promise<void> {
  await page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 100)));
  await request(page, "changes", "getAll");
}
