import { expect, test } from "vitest";
import type { Pictures } from "./pictures";
import { Shade } from "./shade";

test("the darkest request applies, until there are none", () => {
  const shade = new Shade({} as Pictures);
  const canvas = { style: { opacity: "" } };
  const lightenFirst = shade.darken(0.3);
  shade.onShow(canvas as HTMLCanvasElement);
  const seen = [canvas.style.opacity];
  const lightenSecond = shade.darken(0.7);
  for (const act of [lightenFirst, lightenSecond, lightenSecond]) {
    seen.push(canvas.style.opacity);
    act();
  }
  expect([...seen, canvas.style.opacity]).toEqual(["0.3", "0.7", "0.7", "0", "0"]);
});
