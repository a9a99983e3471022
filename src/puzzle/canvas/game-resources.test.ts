import { expect, test } from "vitest";
import { firstPictures as fetchedEarly } from "../../../build/first-pictures";
import { colorful } from "../../skins/themes/colorful";
import { firstPictures } from "./game-resources";

test("all pictures of a first game are requested before its code has loaded", () => {
  expect(fetchedEarly.map((picture) => `assets/images/${picture}`)).toEqual(firstPictures(colorful));
});
