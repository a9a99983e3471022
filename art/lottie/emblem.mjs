import { tone } from "../kit/colors.mjs";
import { box, circle, path } from "../kit/drawing.mjs";
import { flash, rays, twinkle } from "./effects.mjs";
import { animation, keys, part } from "./motion.mjs";
import { picture } from "./picture.mjs";

const rim = "#7a3a05";
const tips = [
  [-44, -17, 7],
  [0, -36, 8.5],
  [44, -17, 7],
];

const crown = () =>
  picture((d) => {
    const gold = d.sweep(
      [
        [0, "#fff3a6"],
        [0.4, "#ffd23c"],
        [1, "#f7920f"],
      ],
      [0, -40, 0, 36],
    );
    const body = "M-43 -13L-22 4L0 -31L22 4L43 -13L36 28H-36Z";
    const joined = { "stroke-linejoin": "round" };
    return (
      path(body, { ...joined, fill: rim, stroke: rim, "stroke-width": 11 }) +
      tips.map(([x, y, r]) => circle(x, y, r + 3, { fill: rim })).join("") +
      box(-42, 19, 84, 20, 9, { fill: rim }) +
      path(body, { ...joined, fill: gold, stroke: gold, "stroke-width": 5 }) +
      path("M-35 -3L-31 18", { stroke: "#ffffff", "stroke-width": 4, opacity: 0.8 }) +
      box(-39, 21, 78, 14, 6, {
        fill: d.linear([
          [0, "#fff0a0"],
          [0.5, "#ffc227"],
          [1, "#f08a10"],
        ]),
      }) +
      tips.map(([x, y, r], index) => gem(d, x, y, r, index === 1 ? "#ff4257" : "#ffc227")).join("") +
      gem(d, 0, 28, 5.4, "#1ea2ff") +
      gem(d, -22, 28, 4, "#ff4257") +
      gem(d, 22, 28, 4, "#ff4257")
    );
  });

const gem = (d, x, y, r, color) =>
  circle(x, y, r, {
    fill: d.linear([
      [0, tone(color, 0.14)],
      [1, tone(color, -0.08)],
    ]),
  }) + circle(x - r * 0.28, y - r * 0.32, r * 0.28, { fill: "#ffffff", opacity: 0.9 });

/** A laurel leaf that grows from the origin to the upper right. */
const leaf = () =>
  picture(
    (d) =>
      path("M-1 1C0 -14 10 -22 24 -22C24 -8 15 2 -1 1Z", {
        fill: "#8a4406",
        stroke: "#8a4406",
        "stroke-width": 4.5,
        "stroke-linejoin": "round",
      }) +
      path("M-1 1C0 -14 10 -22 24 -22C24 -8 15 2 -1 1Z", {
        fill: d.linear([
          [0, "#ffe98a"],
          [1, "#f0941a"],
        ]),
      }) +
      path("M3 -3L16 -15", { stroke: "#fff8d0", "stroke-width": 2, opacity: 0.8 }),
  );

/** The leaves of the right branch from bottom to top: x, y, rotation and size. */
const branch = [
  [22, 42, 62, 0.95],
  [42, 36, 40, 1],
  [57, 22, 14, 1],
  [64, 4, -12, 0.92],
  [63, -14, -36, 0.8],
];

const leaving = 1.62;

/** A crown lands on the score, a laurel grows around it, and both leave upwards. */
export const emblem = animation({
  width: 376,
  height: 150,
  seconds: 2,
  parts: [
    part(
      [
        ...[
          [-46, -30, 17, 0.42],
          [4, -48, 20, 0.66],
          [54, -20, 16, 0.9],
          [-30, 32, 13, 1.14],
        ].map(([x, y, radius, start]) => twinkle({ x, y, radius, start, seconds: 0.5 })),
        part(crown(), {
          y: keys([0.16, 0, "out"], [0.24, -4], [0.4, 0], [leaving, 0, "windUp"], [1.94, -24]),
          scale: keys(
            [0, 1.45, "in"],
            [0.16, [1.12, 0.82], "out"],
            [0.28, [0.93, 1.08]],
            [0.4, [1.03, 0.97]],
            [0.52, 1],
            [leaving, 1],
            [leaving + 0.13, [1.13, 1.1], "in"],
            [1.94, 0],
          ),
          fade: keys([0, 0, "linear"], [0.05, 1]),
        }),
        [1, -1].map((side) =>
          part(
            branch.map(([x, y, turn, size], index) => {
              const start = 0.22 + 0.05 * index;
              return part(leaf(), {
                at: [x, y],
                turn: keys([start, turn + 60, "back"], [start + 0.3, turn]),
                scale: keys(
                  [start, 0, "back"],
                  [start + 0.3, size],
                  [leaving + 0.02 * index, size, "windUp"],
                  [leaving + 0.22 + 0.02 * index, 0],
                ),
              });
            }),
            { scale: [side, 1] },
          ),
        ),
        rays({
          count: 14,
          radius: 150,
          strength: 0.75,
          turn: keys([0.18, 0, "linear"], [2, 60]),
          scale: keys([0.18, [0.1, 0.05], "back"], [0.5, [1, 0.5]], [1.5, [1, 0.5], "in"], [1.8, [0.4, 0.2]]),
          fade: keys([0.18, 0, "linear"], [0.26, 1], [1.4, 0.9], [1.8, 0]),
        }),
        flash({ start: 0.17, seconds: 0.7, radius: 130, strength: 1, flat: 0.55 }),
      ],
      { at: [188, 79] },
    ),
  ],
});
