import { autorun } from "mobx";
import { expect, test } from "vitest";
import { fakeCanvas, ruler } from "../../tests/support/fake-canvas";
import { CustomTextConfig } from "./custom-text-config";

test("a number keeps its order on a page that is read from right to left, and words keep theirs", () => {
  const written: string[] = [];
  const own = {
    direction: "inherit",
    fillText: (text: string) => written.push(`${text} ${own.direction}`),
  };
  const texts = new CustomTextConfig({ colour: 0, fontSize: 10 });
  for (const text of ["+27", "סיבוב 3", "SCORE"]) texts.render(fakeCanvas(own), text, { x: 0, y: 0 });
  expect(written).toEqual(["+27 ltr", "סיבוב 3 rtl", "SCORE ltr"]);
});

test.each([
  ["that fits keeps its size", 60, 20],
  ["that is too long fills its space", 51, 17],
  ["with hardly any space stays readable", 3, 6],
])("a text %s", (_, maxWidth, size) => {
  // At 32 pixels.
  ruler.widthOf = () => 96;
  const text = new CustomTextConfig({ colour: 0, fontSize: 20, maxWidth });
  expect(text.measure("ABC").fontSize).toBe(size);
});

test("a text is measured again when its font has loaded, even if no canvas was shown at that time", () => {
  ruler.widthOf = () => 40;
  const text = new CustomTextConfig({ colour: 0, fontSize: 32 });
  const measure = () => text.measure("ROUND").width;
  expect(measure()).toBe(40);
  ruler.widthOf = () => 50;
  const widths: number[] = [];
  const close = autorun(() => widths.push(measure()));
  ruler.widthOf = () => 60;
  const fontfaces = [{ family: "NunitoBlack" }];
  document.fonts.dispatchEvent(Object.assign(new Event("loadingdone"), { fontfaces }));
  close();
  expect(widths).toEqual([50, 60]);
});
