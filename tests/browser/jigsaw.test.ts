import { expect, test } from "vitest";
import { JigsawHand } from "./jigsaw-hand";
import { Phone } from "./phone";

const sizes = [
  { width: 390, height: 844 },
  { width: 360, height: 640 },
];

test.each(sizes)(
  "jigsaw levels are played one after another, with a hint and a restart, at $width × $height",
  async (viewport) => {
    const phone = new Phone({ viewport });
    const page = await phone.open("/casual-game");
    const hand = new JigsawHand(page, viewport);
    await hand.sitDown();
    await hand.solve();

    await hand.sitDown("jigsaw_1");
    await hand.playOne();
    await hand.press("hint");
    await expect.poll(async () => (await hand.look()).hintList).toHaveLength(1);
    await hand.press("restart");
    await expect.poll(async () => (await hand.look()).pieces.filter(({ place }) => place)).toHaveLength(1);
    await hand.solve();
    await hand.sitDown("jigsaw_2");
    await page.getByText("LEVEL 3").waitFor();
  },
);

test("a level waits for the player where they left it", async () => {
  const phone = new Phone();
  const size = { width: 390, height: 844 };
  const hand = new JigsawHand(await phone.open("/casual-game"), size);
  await hand.sitDown();
  await hand.playOne();
  const before = await hand.look();
  await phone.kill();

  const later = new JigsawHand(await phone.open("/casual-game"), size);
  await later.sitDown();
  expect(String((await later.look()).pieces)).toBe(String(before.pieces));
  expect(await later.playOne()).toBe(true);
});
