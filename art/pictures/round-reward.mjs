/*
 * Describes one picture, a golden pointer with its tip at the top, and draws it on request: first
 * the outlined body, which is symmetrical around x 20, then a pale highlight along its left side.
 */
import { path, roundLine } from "../kit/drawing.mjs";

/** The golden pointer that moves along the multipliers of a round's reward. */
const drawPointer = (d) =>
  path(
    "M20 3Q23 3 24.8 6.4L36.6 30.4Q39 37 32.4 38.4Q26 39.6 20 36.6Q14 39.6 7.6 38.4Q1 37 3.4 30.4L15.2 6.4Q17 3 20 3Z",
    {
      fill: d.linear([
        [0, "#fff3a8"],
        [0.45, "#ffc62e"],
        [1, "#f0860f"],
      ]),
      stroke: "#7a3a05",
      "stroke-width": 2,
      "stroke-linejoin": "round",
    },
  ) + path("M19.6 8.4Q13 21 10.4 28.6", roundLine("#ffffff", 2.6, { opacity: 0.75 }));

export const roundRewardPictures = [
  { file: "assets/images/game/round_anchor.webp", size: [40, 41], draw: drawPointer },
];
