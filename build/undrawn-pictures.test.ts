import { expect, test } from "vitest";
import { findUndrawnPictures } from "./undrawn-pictures";

test("only pictures for parts of skins that no code reads are left out", async () => {
  const undrawn = await findUndrawnPictures();
  expect(undrawn).toContain("assets/images/theme/theme_small_wood.png");
  expect(undrawn).toContain("assets/images/score/cool.webp");
  // One skin has it for a part that is read, another one for a part that isn't; and a name that is put together.
  expect(undrawn).not.toContain("assets/images/purchase/ic_coin_purchase_rotate.png");
  expect(undrawn).not.toContain("assets/images/score/combo.webp");
});
