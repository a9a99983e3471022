/*
 * Builds flower spikes as strings of SVG markup. An exported function fixes the colours and
 * returns `open` and `closed`, which draw when they are called. They hand a floret or a pair of
 * buds to `rows`, which stacks it upwards, so y is negative above the origin. What comes later in
 * the string is painted on top, so the order of the joined rows and florets decides what overlaps.
 */
import { tone } from "../kit/colors.mjs";
import { circle, ellipse, path, roundLine } from "../kit/drawing.mjs";
import { ball, blade, inked, stem, turned } from "./parts.mjs";

/**
 * Blossoms in a column above the end of their stem at the origin. Each plant has an open and a closed version.
 */

/** Rows spread over a height. `draw` gets their position, from 0 for the lowest row to 1 at the tip. */
const rows = (count, height, draw) =>
  Array.from({ length: count }, (_, row) => {
    // `count` must be at least 2, since a single row would divide 0 by 0 and put NaN into the
    // markup. Six rows over a height of 50 are 10 apart, and row 3 has a share of 0.6 and y -30.
    const share = row / (count - 1);
    return turned(draw(share, row), 0, -height * share);
  });

/** The stem between the blossoms. */
const axis = (height, color) => stem(0, -height, { width: 4, color });

/** Closed buds at the tip. */
const buds = (d, color) =>
  rows(5, 30, (share) => {
    // The pair narrows from 6 to 1 on each side while the radius shrinks from 6 to 3. The right
    // bud sits 3 higher, so the two look staggered.
    const [x, radius] = [6 - 5 * share, 6 - 3 * share];
    return ball(d, -x, 0, radius, color) + ball(d, x, -3, radius, color);
  }).join("");

/** A lavender spike of round florets, with a separate ring further down. */
export const lavender = (color) => {
  const grain = (x, angle, shade) => turned(ellipse(0, -5, 5.2, 8, inked(shade, 1.4)), x, 0, angle);
  const ring = (width) =>
    grain(-width, -32, tone(color, -0.04)) + grain(width, 32, color) + grain(0, 0, tone(color, 0.07));
  return {
    open: () =>
      axis(30, "#7fb56a") +
      turned(ring(7), 0, 10) +
      turned(
        rows(6, 50, (share) => ring(7.5 - 5 * share ** 2))
          .toReversed()
          .join(""),
        0,
        -12,
      ),
    closed: () =>
      rows(4, 28, (share) => turned(ring(6 - 4 * share), 0, 0, 0, 0.8))
        .toReversed()
        .join(""),
  };
};

/** A thick column of star-shaped florets. */
export const hyacinth = (color) => {
  const star = (x, y, size, shade) =>
    turned(
      [0, 60, 120, 180, 240, 300]
        .map((angle) => turned(path(blade(17, 12, "pointed"), inked(shade, 1.3)), 0, 0, angle - 90))
        .join("") + circle(0, 0, 3.6, { fill: "#fff3c9" }),
      x,
      y,
      x * 1.5,
      size,
    );
  return {
    open: () =>
      path("M0 14C-34 14 -26 -56 0 -92C26 -56 34 14 0 14Z", inked(tone(color, -0.16))) +
      rows(6, 88, (share, row) => {
        // The square keeps the column thick for longer and narrows it near the tip: 25 at the
        // bottom, about 18 at a share of 0.6 and 6.25 at the top.
        const width = 25 * (1 - 0.75 * share ** 2);
        // Rows of three and two alternate, so florets fall into the gaps of the row below. The
        // middle place comes last to lie over its neighbours.
        const places = row % 2 ? [-0.55, 0.55] : [-1, 1, 0];
        return places
          .map((place) =>
            star(
              place * width,
              5 * Math.abs(place),
              1.2 - 0.42 * share,
              tone(color, 0.06 - 0.1 * Math.abs(place)),
            ),
          )
          .join("");
      }).join(""),
    closed: (d) =>
      rows(6, 52, (share, row) =>
        (row % 2 ? [-0.5, 0.5] : [-1, 1, 0])
          .map((place) => ball(d, place * 13 * (1 - 0.6 * share ** 2), 0, 6.5, tone(color, -0.03)))
          .join(""),
      ).join(""),
  };
};

/** Bells that hang to both sides, smaller towards the tip. */
export const foxglove = (color) => {
  // The bell hangs down from its origin, and the turn of 42 degrees swings its mouth outwards: for
  // side 1 the mouth moves about 17 to the right.
  const thimble = (side) =>
    turned(
      path("M-5 0C-9 12 -11 18 -14 25Q0 33 14 25C11 18 9 12 5 0Q0 -4 -5 0Z", inked(color)) +
        ellipse(0, 25, 13, 6.4, inked(tone(color, 0.12), 1.6)) +
        ellipse(0, 25.6, 9.4, 4, { fill: "#fff0fa" }) +
        [-5, 0, 5].map((x) => circle(x, 25 + (x ? 0 : 1.6), 1.4, { fill: "#8a1f7a" })).join("") +
        path("M-4 5Q-6 12 -8 18", roundLine("#ffffff", 2.2, { opacity: 0.6 })),
      side * 3,
      0,
      side * -42,
    );
  return {
    open: (d) =>
      axis(96, "#5fae4a") +
      turned(buds(d, "#a6d97a"), 0, -92) +
      rows(7, 84, (share, row) => turned(thimble(row % 2 ? 1 : -1), 0, 0, 0, 1.15 - 0.55 * share))
        .toReversed()
        .join(""),
    closed: (d) => turned(buds(d, "#a6d97a"), 0, 0, 0, 1.3),
  };
};

/** Snapdragon florets. */
export const snapdragon = (color) => {
  const lip = (angle, length, width, shade) =>
    turned(path(blade(length, width), inked(shade, 1.4)), 0, 0, angle);
  const mouth = (x, size) =>
    turned(
      lip(-125, 19, 20, tone(color, -0.06)) +
        lip(-55, 19, 20, tone(color, -0.06)) +
        lip(155, 15, 15, color) +
        lip(25, 15, 15, color) +
        lip(90, 17, 18, tone(color, 0.05)) +
        path("M-8 1Q-8 -5 0 -5Q8 -5 8 1Q5 7 0 7Q-5 7 -8 1Z", inked("#ffe04a", 1.5)),
      x,
      0,
      x * 0.9,
      size,
    );
  return {
    open: (d) =>
      axis(80, "#5fae4a") +
      turned(buds(d, color), 0, -76) +
      rows(4, 66, (share) => {
        // The size also sets the distance from the stem, so the two florets keep their overlap as
        // they shrink: 18.9 to each side at the bottom, 10.5 at the tip.
        const size = 1.35 - 0.6 * share;
        return mouth(-14 * size, size) + mouth(14 * size, size);
      }).join(""),
    closed: (d) => turned(buds(d, color), 0, 0, 0, 1.3),
  };
};

/** Rings of two-coloured florets on a cone. */
export const lupin = (color, light) => {
  const sail = (x, size) =>
    turned(
      path("M0 5C-11 4 -10 -10 -3 -14Q0 -16 3 -14C10 -10 11 4 0 5Z", inked(color, 1.4)) +
        path("M0 4.5C-6 4 -5.5 -3 0 -4C5.5 -3 6 4 0 4.5Z", { fill: light }),
      x,
      0,
      x * 1.4,
      size,
    );
  return {
    open: () =>
      rows(8, 98, (share) => {
        // The added 2 keeps the florets of the tip row from falling on one point. The half width
        // runs from 24 down to 2.
        const width = 22 * (1 - share) + 2;
        const size = 1.05 - 0.55 * share;
        // Outer florets come first and the middle one last, on top. The outer ones are raised by 4
        // and the halfway ones by 2, which makes the ring look curved.
        return [-1, 1, -0.5, 0.5, 0]
          .map((place) => turned(sail(place * width, size), 0, -Math.abs(place) * 4))
          .join("");
      })
        .toReversed()
        .join(""),
    closed: (d) =>
      rows(6, 50, (share) =>
        [-1, 1, 0].map((place) => ball(d, place * (10 - 8 * share), 0, 6 - 3 * share, color)).join(""),
      )
        .toReversed()
        .join(""),
  };
};
