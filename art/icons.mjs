/*
 * Draws the game's icons as outlines on a square of 24 units, with y pointing down. An icon is a
 * list of contours, put together from the bars, discs, plates and holes of the glyph kit. A
 * contour is a start point followed by steps, with two numbers for a straight line and six for a
 * curve. Most icons belong to the font and carry a code point; a few are exported on their own as
 * bare contours.
 */
import { bar, bars, bow, disc, discHole, hole, plate, slab } from "./kit/glyph.mjs";

/** A round arrow around a point, from one angle to another, in degrees. */
function roundArrow(cx, cy, radius, from, to) {
  // The direction of the turn: 1 when the angle grows, which is clockwise on screen because y
  // points down, and -1 when it falls. The two angles must differ for the head to point anywhere.
  const tip = Math.sign(to - from);
  // A point that lies some degrees past the arrow's end, at a distance from the centre. For an
  // arrow from 160 to -102, a turn of 40 leads on to -142.
  const at = (turn, reach) => {
    const angle = ((to + tip * turn) * Math.PI) / 180;
    return [cx + reach * Math.cos(angle), cy + reach * Math.sin(angle)];
  };
  // The bow gets the smaller angle first, whichever way the arrow turns; only the head shows the
  // direction. Its base crosses the ring at the end angle, and its tip lies 40 degrees further:
  // with radius 7.8, the base reaches from 4.6 to 11 and the tip is at 7.2.
  return [
    ...bow(cx, cy, radius, Math.min(from, to), Math.max(from, to), 3.2),
    ...slab([at(0, radius - 3.2), at(0, radius + 3.2), at(40, radius - 0.6)], 0.9),
  ];
}

/**
 * Shared by both sound icons. It stays left of 12, which leaves the right half for the waves or
 * the cross.
 */
const speaker = [
  ...slab(
    [
      [3.6, 9.8],
      [6.2, 9.8],
      [10.4, 6.2],
      [10.4, 17.8],
      [6.2, 14.2],
      [3.6, 14.2],
    ],
    1.5,
  ),
];
/**
 * The screen is set in by 2.4 on both sides, so the case is moved with x alone: at 7 it spans 7 to
 * 17 and is centred on 12.
 */
const phone = (x) => [plate(x, 2.6, 10, 18.8, 2.8), hole(rectangle(x + 2.4, 5.6, 5.2, 10.6))];
/**
 * Reach is half the cross's extent before the thickness of the bars: around 18.6 with 2.5, the
 * ends are at 16.1 and 21.1.
 */
const cross = (x, y, reach) => [
  bar(x - reach, y - reach, x + reach, y + reach, 2.9),
  bar(x - reach, y + reach, x + reach, y - reach, 2.9),
];

/** A painter's board, with room for the thumb. */
const palette = [
  [12, 2],
  [17.8, 2, 22, 6.2, 22, 11],
  [22, 14.4, 19.6, 16, 16.8, 16],
  [15.2, 16],
  [13.2, 16, 12.6, 17.8, 13.4, 19],
  [14.4, 20.6, 13.8, 22, 12, 22],
  [6.3, 22, 2, 17.6, 2, 12],
  [2, 6.4, 6.4, 2, 12, 2],
];

/**
 * Corners run clockwise on screen from the top left. These are bare points, which hole and slab
 * turn into contours.
 */
function rectangle(x, y, width, height) {
  return [
    [x, y],
    [x + width, y],
    [x + width, y + height],
    [x, y + height],
  ];
}

/** The foot or the head of a letter. */
const serif = (x, y, width) => plate(x, y, width, 3, 1.2);

/**
 * Must be defined before the icons, since the rotate icon copies its contours while the module
 * loads.
 */
export const turnIcon = roundArrow(12, 12.6, 7.8, 20, 282);

/** The icons of the font: code point, contours, and the width if it isn't 24. */
export const icons = {
  vibrationOn: [0xe800, [...phone(7), bar(3.4, 9, 3.4, 15, 2.4), bar(20.6, 9, 20.6, 15, 2.4)]],
  vibrationOff: [0xe801, [...phone(2.6), ...cross(18.6, 12, 2.5)]],
  home: [
    0xe809,
    [
      ...slab(
        [
          [12, 3.8],
          [20.4, 11],
          [3.6, 11],
        ],
        1.5,
      ),
      plate(3.7, 10, 16.6, 4.4, 1),
      plate(3.7, 10, 6, 11.2, 1.8),
      plate(14.3, 10, 6, 11.2, 1.8),
    ],
  ],
  restart: [0xe80a, roundArrow(12, 12.6, 7.8, 160, -102)],
  soundOff: [0xe80d, [...speaker, ...cross(17.6, 12, 2.6)]],
  soundOn: [0xe80e, [...speaker, ...bow(11.4, 12, 4.6, -42, 42, 2.6), ...bow(11.4, 12, 9.2, -44, 44, 2.6)]],
  refresh: [0xe810, [...roundArrow(12, 12, 7.8, -170, -62), ...roundArrow(12, 12, 7.8, 10, 118)]],
  translate: [
    0xe811,
    [
      disc(12, 12, 10.2),
      discHole(12, 12, 7.6),
      bar(3.4, 12, 20.6, 12, 2.2),
      bar(12, 3.6, 12, 20.4, 2.2),
      ...bow(3, 12, 12.6, -37, 37, 2.2),
      ...bow(21, 12, 12.6, 143, 217, 2.2),
    ],
  ],
  share: [
    0xe815,
    [
      disc(6, 12, 3.6),
      disc(17.6, 5.4, 3.6),
      disc(17.6, 18.6, 3.6),
      bar(6, 12, 17.6, 5.4, 2.6),
      bar(6, 12, 17.6, 18.6, 2.6),
    ],
  ],
  theme: [
    0xe816,
    [
      palette,
      discHole(7.1, 13.4, 1.6),
      discHole(8.3, 8.3, 1.6),
      discHole(13.2, 6.4, 1.6),
      discHole(17.4, 10, 1.6),
    ],
  ],
  close: [0xe817, [bar(5.6, 5.6, 18.4, 18.4, 4), bar(5.6, 18.4, 18.4, 5.6, 4)]],
  video: [
    0xe81b,
    [
      plate(1.6, 4, 20.8, 16, 4.6),
      hole([
        [9.6, 8.2],
        [16, 12],
        [9.6, 15.8],
      ]),
    ],
  ],
  next: [
    0xe820,
    bars(
      [
        [9, 5.4],
        [15.6, 12],
        [9, 18.6],
      ],
      4,
    ),
  ],
  previous: [
    0xe821,
    bars(
      [
        [15, 5.4],
        [8.4, 12],
        [15, 18.6],
      ],
      4,
    ),
  ],
  rotate: [0xe827, [plate(8.8, 9.7, 6.4, 6.4, 1.7), ...turnIcon]],
  offline: [
    0xe829,
    [...bow(12, 19, 14.4, 226, 314, 3), ...bow(12, 19, 8.6, 226, 314, 3), ...cross(12, 18.2, 2.6)],
  ],
  bulb: [
    0xe828,
    [
      disc(12, 8.8, 7.2),
      discHole(12, 8.8, 4.7),
      bar(9.6, 18.2, 14.4, 18.2, 2.4),
      bar(10.8, 21.6, 13.2, 21.6, 2),
    ],
  ],
  // Roman numerals: without serifs, they would look like symbols.
  one: [0x49, [plate(3.4, 4, 4.8, 16, 0.6), serif(0.8, 3.4, 10), serif(0.8, 17.4, 10)], 11.6],
  five: [
    0x56,
    [bar(4.8, 6, 9.4, 18, 4.4), bar(14.2, 6, 9.4, 18, 3.8), serif(0.4, 3.4, 8.4), serif(10.6, 3.4, 7.6)],
    18.6,
  ],
  ten: [
    0x58,
    [
      bar(5, 6, 13.2, 17.8, 4.4),
      bar(13.2, 6, 5, 17.8, 3.8),
      ...[3.4, 17.4].flatMap((y) => [serif(0.6, y, 7.8), serif(9.8, y, 7.8)]),
    ],
    18.2,
  ],
};

/** Icons with their own files. */
export const searchIcon = [disc(10.4, 10.4, 8), discHole(10.4, 10.4, 4.8), bar(16, 16, 20.4, 20.4, 4)];
/**
 * The three steps differ in height but share a base: 9.4 + 11, 14 + 6.4 and 16 + 4.4 all give
 * 20.4. Changing a top means changing the height with it. The disc is centred above the middle
 * step, at 9.4 + 2.6 = 12.
 */
export const podiumIcon = [
  ...slab(rectangle(9.4, 9.4, 5.2, 11), 1),
  ...slab(rectangle(2.4, 14, 4.2, 6.4), 1),
  ...slab(rectangle(17.4, 16, 4.2, 4.4), 1),
  disc(12, 4.4, 2.6),
];
