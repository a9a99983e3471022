import { expect, test } from "vitest";
import { Hand } from "./hand";
import { Phone } from "./phone";

const sizes = [
  { width: 390, height: 844 },
  { width: 360, height: 640 },
];

test.each(sizes)(
  "a whole game is played to its end and the next one begins, at $width × $height",
  async (viewport) => {
    const phone = new Phone({ viewport });
    const page = await phone.open("/endless");
    const hand = new Hand(page, viewport);
    await hand.sitDown();
    for (let before = await hand.look(); await hand.playOne(); before = await hand.look()) {
      await expect.poll(async () => String((await hand.look())?.pieces)).not.toBe(String(before?.pieces));
    }
    await page.getByRole("button", { name: "NEW GAME" }).click();
    await expect.poll(async () => (await hand.look())?.step).toBe(0);
  },
);

test("a killed browser takes the game up where the last move left it", async () => {
  const phone = new Phone();
  const size = { width: 390, height: 844 };
  const page = await phone.open("/endless");
  const hand = new Hand(page, size);
  await hand.sitDown();
  await hand.playOne();
  await expect.poll(async () => (await hand.look())?.step).toBe(1);
  await hand.playOne();
  await expect.poll(async () => (await hand.look())?.step).toBe(2);
  const before = await hand.look();
  await page.waitForTimeout(50);
  await phone.kill();

  const after = new Hand(await phone.open("/endless"), size);
  await after.sitDown();
  await expect.poll(async () => (await after.look())?.step).toBe(2);
  expect(String((await after.look())?.board)).toBe(String(before?.board));
  expect(String((await after.look())?.pieces)).toBe(String(before?.pieces));
  await after.playOne();
  await expect.poll(async () => (await after.look())?.step).toBe(3);
});
