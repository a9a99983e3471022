/*
 * Checks the two fault finders with small made-up films instead of recordings. Each film is a list
 * of grey pictures, with white blocks for the flicker tests and changing grey levels for the flash
 * tests. The expected frames count from 0, and boxes are in tiles.
 */
import { describe, expect, it } from "vitest";
import { findFlashes } from "./find-flashes.mjs";
import { findFlickers } from "./find-flickers.mjs";

const width = 30;
const height = 30;

interface Block {
  readonly left: number;
  readonly top: number;
  readonly size?: number;
}

/** A grey picture with white blocks. */
function picture(blocks: readonly Block[] = [], ground = 100) {
  // Three bytes per tile, as the finders expect. Fractions of a level are cut off here, so 83.8
  // becomes 83.
  const data = new Uint8Array(3 * width * height).fill(ground);
  for (const { left, top, size = 6 } of blocks) {
    for (let row = top; row < top + size; row++) {
      data.fill(255, 3 * (row * width + left), 3 * (row * width + left + size));
    }
  }
  return { width, height, data };
}

const block = { left: 8, top: 12 };
const steps = [0, 1, 2, 3, 4, 5, 6, 7];

describe("flickers", () => {
  /** When the block disappears, its edge counts as movement. */
  const within = { left: 9, top: 13, right: 13, bottom: 17 };
  // A block that appears differs in all its 36 tiles, as the frames around it are plain grey. For
  // one that disappears, the outer ring has grey neighbours in those frames and counts as alike,
  // which leaves 4 x 4 = 16 tiles, just enough to be reported.
  const whole = { left: 8, top: 12, right: 14, bottom: 18 };

  it.each([
    ["that disappears for a frame", "xxxx.xxxx", [{ first: 4, last: 4, box: within }]],
    ["that disappears for two frames", "xxxx..xxx", [{ first: 4, last: 5, box: within }]],
    ["that appears for a frame", "....x....", [{ first: 4, last: 4, box: whole }]],
    ["that disappears for longer", "xxx...xxx", []],
    ["that disappears for good", "xxxxx....", []],
  ])("handles a block %s", (_, sights, found) => {
    const film = [...sights].map((sight) => picture(sight === "x" ? [block] : []));
    expect(findFlickers(film)).toMatchObject(found);
  });

  it("finds a moving block that disappears", () => {
    // The block moves one tile per frame and is missing in frame 4. The frames around it agree on
    // 4 x 6 = 24 tiles, so it is found in spite of the movement.
    const way = steps.map((left) => picture(left === 4 ? [] : [{ left, top: 12, size: 8 }]));
    expect(findFlickers(way)).toMatchObject([{ first: 4, last: 4 }]);
  });

  it("ignores blocks that move, shake or glitter", () => {
    const moving = steps.map((step) => picture([{ left: 3 * step, top: 12, size: 5 }]));
    // A shift by one tile stays within the range of neighbouring colours, so no tile counts as
    // changed.
    const shaking = steps.map((step) =>
      picture([
        { ...block, left: 8 + (step % 2) },
        { left: 20, top: 4 + (step % 2) },
      ]),
    );
    // Nine tiles for one frame are below the smallest size that is reported.
    const glittering = steps.map((step) => picture(step === 3 ? [{ ...block, size: 3 }] : []));
    for (const quiet of [moving, shaking, glittering]) expect(findFlickers(quiet)).toEqual([]);
  });
});

describe("flashes of the background", () => {
  // Ten levels including both ends, so two fades in a row repeat the level where they meet. From
  // 90 to 34 each step is about 6, far from a sudden change.
  const fade = (from: number, to: number) =>
    Array.from({ length: 10 }, (_, step) => from + ((to - from) * step) / 9);

  // Frames 9 and 10 share the extreme level, and the earlier one is reported. The last case stays
  // dark for 50 frames, longer than the finder looks around a frame, so it counts as two separate
  // changes.
  it.each([
    ["gets darker and returns", [...fade(90, 34), ...fade(34, 90)], [{ frame: 9, from: 90, to: 34 }]],
    [
      "gets brighter before it gets dark",
      [...fade(90, 130), ...fade(130, 30)],
      [{ frame: 9, from: 90, to: 130 }],
    ],
    ["changes suddenly", [20, 20, 250, 250], [{ frame: 2, from: 20, to: 250 }]],
    ["gets dark and stays so", [...fade(90, 30), ...fade(30, 30)], []],
    ["returns much later", [...fade(90, 30), ...Array(50).fill(30), ...fade(30, 90)], []],
  ])("handles a background that %s", (_, levels, found) => {
    expect(findFlashes(levels.map((level) => picture([], level)))).toEqual(found);
  });
});
