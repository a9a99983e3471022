/*
 * Builds whole plants as strings of SVG markup. A habit first takes what the plant bears and its
 * looks, and returns a function of d and stage. That function reads its sizes from tables indexed
 * by the stage, places stems, leaves and blossoms with the helpers from parts.mjs, and joins the
 * pieces. Later markup covers earlier markup, so the order of joining decides what stands in
 * front. Habits wrapped in fromSprout never see stage 0 in their own code; the others draw it
 * themselves. d is only handed on to the blossoms and fruits that need it.
 */
import { tone } from "../kit/colors.mjs";
import { circle, ellipse, path } from "../kit/drawing.mjs";
import { bud } from "./blossoms.mjs";
import { along, ball, blade, bough, inked, leaf, sprout, stem, turned } from "./parts.mjs";

/**
 * How plants grow, from the soil at 0, 0 up to about 205 high. Each habit gives a drawing for every stage: 0 has just
 * come out of the soil, 1 is young, 2 is about to bloom, 3 is in bloom.
 */

const GREEN = "#43b13c";
/**
 * This is also the last index of the four-entry stage tables below. A further stage needs a
 * further entry in each of them, or the sizes become NaN.
 */
const BLOOM = 3;

/** A habit that begins, as most do, with two leaves. */
const fromSprout =
  (draw, color = GREEN) =>
  (d, stage) =>
    stage === 0 ? sprout(color) : draw(d, stage);

/** Stems that carry a blossom each: [x, height, size]. The first one stands in front. */
export const stalks = (blossom, color, { stems = [[0, 152, 1.25]], leaves = "broad", green = GREEN } = {}) =>
  fromSprout((d, stage) => {
    // The 0 only fills the slot of stage 0, which fromSprout has already answered. A stem of 152
    // is 76 high at stage 1 and about 128 at stage 2.
    const grown = [0, 0.5, 0.84, 1][stage];
    // Long leaves go behind the stems, low ones in front of them, and broad ones onto each stem.
    // Any other value of leaves gives a plant without leaves.
    const blades = leaves === "long" ? longLeaves(grown, green) : "";
    return (
      blades +
      stems
        .toReversed()
        .map(([x, height, size]) => {
          // Heights are given as positive numbers and turned negative here, because up is
          // negative.
          const [tip, top] = [x * grown, -height * grown];
          // The foot keeps to 15% of the full x at every stage, so stems start close together and
          // fan out: a tip at 50 has its foot at 7.5.
          const from = x * 0.15;
          const foliage = leaves === "broad" ? leavesOn(tip, top, from, size, green) : "";
          const head = stage === BLOOM ? blossom(d) : bud(stage === 1 ? tone(green, 0.06) : color);
          // A blossom has its full size, a bud a part of it: size 1.25 gives 0.625 at stage 1 and
          // about 1.19 at stage 2.
          const scale = stage === BLOOM ? size : size * [0, 0.5, 0.95][stage];
          // The head comes last to cover the stem's end, and outer heads lean outwards: x = -50
          // turns by -10 degrees.
          return stem(tip, top, { from, color: green }) + foliage + turned(head, tip, top, x * 0.2, scale);
        })
        .join("") +
      (leaves === "low" ? lowLeaves(grown, green) : "")
    );
  }, green);

/**
 * Puts three leaves on alternating sides of a stem. The tip and the foot must be those given to
 * stem, since along follows the same curve. The angles come out as -24, 204 and -48, so the leaves
 * all point upwards, the third most steeply.
 */
function leavesOn(x, y, from, size, green) {
  const sides = [
    [0.3, 24],
    [0.46, 156],
    [0.62, -24],
  ];
  // A leaf grows with its stem up to 44: a tip at -76 gives about 27, one at -152 would give 55
  // and is capped. Sizes below 0.9 shorten it further.
  const length = Math.min(44, -y * 0.36) * Math.min(1, size + 0.1);
  return sides
    .map(([share, angle], index) =>
      leaf(
        ...along(x, y, share, from),
        angle < 90 ? angle - 48 + index * 12 : angle + 48,
        length * (1 - index * 0.14),
        {
          color: green,
        },
      ),
    )
    .join("");
}

/** Blades that rise out of the soil, as those of bulbs do. */
const longLeaves = (grown, green) =>
  [
    [-118, 104],
    [-62, 110],
    [-136, 76],
    [-44, 72],
  ]
    .map(([angle, length]) => leaf(0, 2, angle, length * (0.35 + 0.65 * grown), { color: green, width: 17 }))
    .join("");

/** Leaves that lie around the foot. */
const lowLeaves = (grown, green) =>
  [-168, -12, -142, -38, -112, -68]
    .map((angle) => leaf(0, 0, angle, 46 * (0.5 + 0.5 * grown), { color: green, width: 22, kind: "round" }))
    .join("");

/** Stems covered with small blossoms: [x, height]. */
export const spikes = (
  blossom,
  color,
  {
    stems = [
      [0, 190],
      [-40, 152],
      [40, 156],
    ],
    size = 1,
    leaves = "long",
    green = GREEN,
  } = {},
) =>
  fromSprout((d, stage) => {
    const grown = [0, 0.45, 0.82, 1][stage];
    const spike = ([x, height]) => {
      const [tip, top] = [x * grown, -height * grown];
      const from = x * 0.2;
      let markup = stem(tip, top, { from, width: 4, color: green });
      // A young spike has a single green bud at its tip; the rows along the stem start at stage 2.
      if (stage === 1) return markup + turned(bud(tone(green, 0.06)), tip, top, 0, 0.5);
      // They stand closer where they are smaller, towards the tip.
      for (let share = 0.42, narrow = 1; share <= 1; share += (11 * size * narrow) / height) {
        // Falls from about 0.99 at the lowest row to 0.5 at the tip. The loop's step uses this new
        // value and divides by the height, so rows keep similar gaps on tall and short stems. The
        // size must be above zero, or the share never advances.
        narrow = 1.35 - 0.85 * share;
        const [cx, cy] = along(tip, top, share, from);
        const scale = size * narrow * (stage === BLOOM ? 1 : 0.55);
        // The middle one comes last and sits a little lower, so it overlaps its two neighbours.
        for (const side of [-1, 1, 0]) {
          const content = stage === BLOOM ? blossom(d) : circle(0, 0, 10, inked(color));
          markup += turned(
            content,
            cx + side * 12 * scale,
            cy + (side ? 0 : 4 * scale),
            side * -24,
            scale * 0.62,
          );
        }
      }
      // The bud closes the tip in bloom too, where the rows may stop just short of it.
      return markup + turned(bud(color), tip, top + 4, x * 0.1, 0.32 * size);
    };
    return (
      (leaves === "long" ? longLeaves(grown, green) : "") +
      stems.toReversed().map(spike).join("") +
      (leaves === "low" ? lowLeaves(grown, green) : "")
    );
  }, green);

/**
 * Places at full growth: [x, y, scale], with y already negative. Earlier ones are drawn later and
 * so lie in front.
 */
const DOME = [
  [0, -98, 1],
  [-44, -80, 0.95],
  [44, -82, 0.95],
  [-22, -52, 1],
  [24, -50, 1],
  [-66, -44, 0.85],
  [66, -46, 0.85],
  [0, -134, 0.85],
];

/** A round bush with its blossoms or fruits all over. */
export const bush = (blossom, color, { size = 1, places = DOME, foliage = {}, green = GREEN } = {}) =>
  fromSprout((d, stage) => {
    const grown = [0, 0.56, 0.9, 1][stage];
    const leaves = [];
    // Rings of leaves from the outermost to the innermost: [radius, first angle, last angle,
    // count]. Inner leaves cover the feet of the outer ones.
    for (const [radius, from, to, count] of [
      [84, 176, 364, 13],
      [64, 160, 380, 13],
      [42, 130, 410, 12],
      [18, 100, 440, 9],
    ]) {
      for (let index = 0; index < count; index++) {
        // Both ends of the arc get a leaf, hence count - 1, and a ring needs at least two. The
        // outer ring runs from 176 to 364 degrees in steps of about 15.7, which is the upper half
        // and a little more.
        const angle = from + ((to - from) * index) / (count - 1);
        const turn = (angle * Math.PI) / 180;
        // The rings are narrower than they are high and centred 38 above the soil, so the outer
        // one reaches up to -122.
        const [x, y] = [radius * 0.8 * Math.cos(turn), -38 + radius * Math.sin(turn)];
        // The leaf points away from the centre because it shares the ring's angle. The tone runs
        // from about -0.05 outside to 0.05 inside, unless foliage brings its own colour, as it is
        // spread last.
        leaves.push(
          leaf(x * grown, y * grown, angle, 40 * grown, {
            color: tone(green, (50 - radius) / 700),
            ...foliage,
          }),
        );
      }
    }
    // This backdrop lies behind the leaves and fills the gaps between them.
    const shade = ellipse(0, -50 * grown, 54 * grown, 50 * grown, { fill: tone(green, -0.03, 0) });
    const things = places.map(([x, y, scale]) => {
      if (stage === 1) return "";
      const content = stage === BLOOM ? blossom(d) : turned(bud(color), 0, 8, 0, 0.85);
      // Only the place shrinks with the growth; the size of buds and blossoms does not depend on
      // grown.
      return turned(content, x * grown, y * grown, x * 0.12, size * scale);
    });
    return shade + leaves.join("") + things.toReversed().join("");
  }, green);

/** Bent stems from which blossoms hang in a row: [reach, height]. */
export const arches = (
  blossom,
  color,
  {
    stems = [
      [74, 168],
      [-66, 146],
    ],
    count = 5,
    size = 1,
    hang = 8,
    green = GREEN,
    leaves = "long",
  } = {},
) =>
  fromSprout((d, stage) => {
    const grown = [0, 0.5, 0.86, 1][stage];
    const arch = ([reach, height]) => {
      const [x, top] = [reach * grown, -height * grown];
      // The control points of a cubic curve. The stem rises straight, bends over above the given
      // height's end and comes down to 66% of it: a height of 168 ends at about -111.
      const line = [
        [0, 2],
        [0, top * 1.08],
        [x * 0.5, top * 1.18],
        [x, top * 0.66],
      ];
      // The point on that same curve, by the Bernstein weights, which add up to 1. It has to use
      // the points of the drawn path, or the blossoms would leave the stem. For reach 74 and
      // height 168, share 0.5 gives about 23, -156.
      const at = (share) => {
        const rest = 1 - share;
        const weights = [rest ** 3, 3 * rest ** 2 * share, 3 * rest * share ** 2, share ** 3];
        return [0, 1].map((axis) =>
          line.reduce((sum, point, index) => sum + weights[index] * point[axis], 0),
        );
      };
      const [start, ...rest] = line.map((point) => point.map((value) => value.toFixed(1)).join(" "));
      let markup = bough(`M${start}C${rest.join(" ")}`, 4, green);
      if (stage === 1) return markup;
      for (let index = 0; index < count; index++) {
        // Blossoms hang on the outer half only: five of them take the shares 0.5, 0.625, 0.75,
        // 0.875 and 1. The count must be at least 2, since the division is by count - 1.
        const [cx, cy] = at(0.5 + (0.5 * index) / (count - 1));
        // Each is 9% of the size smaller than the one before, so the fifth has 64% of it.
        const scale = size * (1 - 0.09 * index);
        const content = stage === BLOOM ? blossom(d) : ball(d, 0, 8, 7, color);
        // The thread keeps its length whatever the scale, and the blossom's own origin is put at
        // its lower end.
        markup +=
          path(`M${cx.toFixed(1)} ${cy.toFixed(1)}v${hang}`, { stroke: green, "stroke-width": 2.4 }) +
          turned(content, cx, cy + hang, 0, scale);
      }
      return markup;
    };
    // Anything but "long" gives low leaves here, so an arch always has some at its foot.
    const foot = leaves === "long" ? longLeaves(grown * 0.9, green) : lowLeaves(grown, green);
    return foot + stems.toReversed().map(arch).join("");
  }, green);

/**
 * Clouds at full growth: [x, y, radius]. They are drawn in this order, the top one over the rest.
 */
const CROWN = [
  [-44, -112, 36],
  [44, -114, 36],
  [0, -104, 38],
  [-26, -146, 34],
  [28, -148, 34],
  [0, -168, 28],
];

/** A small tree: its crown is made of clouds of leaves. */
export const tree = (thing, { crown = GREEN, bark = "#8a5632", size = 1, places, bare = false } = {}) =>
  fromSprout((d, stage) => {
    const grown = [0, 0.56, 0.9, 1][stage];
    // Gives text for path data, not a number to calculate with.
    const scaled = (value) => (value * grown).toFixed(1);
    const trunk =
      bough(
        `M0 4C${scaled(-10)} ${scaled(-40)} ${scaled(10)} ${scaled(-60)} 0 ${scaled(-112)}`,
        11 * grown,
        bark,
      ) +
      bough(`M0 ${scaled(-62)}Q${scaled(16)} ${scaled(-84)} ${scaled(40)} ${scaled(-104)}`, 6 * grown, bark) +
      bough(
        `M0 ${scaled(-50)}Q${scaled(-18)} ${scaled(-76)} ${scaled(-42)} ${scaled(-100)}`,
        6 * grown,
        bark,
      );
    // A bare tree stays green until it blooms and only then takes the crown's colour.
    const color = bare && stage < BLOOM ? GREEN : crown;
    // The tone climbs with the order, from -0.03 for the first cloud to 0.03 for the topmost.
    const clouds = CROWN.map(([x, y, radius], index) =>
      cloud(x * grown, y * grown, radius * grown, tone(color, index * 0.012 - 0.03)),
    ).join("");
    const spots = places ?? [
      [-50, -104],
      [-18, -92],
      [18, -116],
      [50, -108],
      [-30, -142],
      [30, -152],
      [0, -176],
    ];
    // The thing gets the stage as well, so a tree can show blossoms at stage 2 and fruits at stage
    // 3. Before bloom it is drawn at 60% of its size.
    const things =
      stage < 2 || !thing
        ? ""
        : spots
            .map(([x, y]) =>
              turned(thing(d, stage), x * grown, y * grown, 0, size * (stage === BLOOM ? 1 : 0.6)),
            )
            .join("");
    return trunk + clouds + things;
  });

/** A puff of leaves with its light from above. */
function cloud(x, y, radius, color) {
  const puffs = [0, 1, 2, 3, 4, 5, 6].map((index) => {
    const angle = (index * 2 * Math.PI) / 7 - 0.4;
    return [x + radius * 0.55 * Math.cos(angle), y + radius * 0.5 * Math.sin(angle)];
  });
  // All rims come before all fills, so the fills hide the lines where puffs overlap and only the
  // outer edge of the cloud stays outlined.
  return (
    puffs.map(([cx, cy]) => circle(cx, cy, radius * 0.52, inked(color, 2.6))).join("") +
    puffs.map(([cx, cy]) => circle(cx, cy, radius * 0.52, { fill: color })).join("") +
    circle(x, y, radius * 0.6, { fill: color }) +
    ellipse(x - radius * 0.25, y - radius * 0.45, radius * 0.42, radius * 0.24, { fill: tone(color, 0.07) })
  );
}

/** Leaves that rise in a rosette: [angle, length], and what comes out of their middle. */
export const rosette =
  (
    top,
    { color = GREEN, blades = 11, length = 118, width = 26, spread = 150, kind = "pointed", mark } = {},
  ) =>
  (d, stage) => {
    // There is no sprout here: a seedling is the same rosette at 30% of its length.
    const grown = [0.3, 0.58, 0.86, 1][stage];
    const angles = Array.from({ length: blades }, (_, index) => {
      // The outer ones come first, those in the middle lie over them.
      const side = index % 2 ? 1 : -1;
      // Angles count from upright and alternate left and right. With 11 blades and a spread of 150
      // they run -75, 75, -61.4, 61.4 and so on, down to -6.8 for the last.
      return side * (spread / 2) * (1 - Math.floor(index / 2) / (blades / 2));
    });
    const leaves = angles
      .map((angle, index) => {
        // The outermost leaves have 78% of the length, and it approaches the whole towards the
        // middle.
        const reach = length * grown * (0.78 + 0.22 * (1 - Math.abs(angle) / (spread / 2)));
        const shade = tone(color, (index / blades) * 0.07 - 0.04);
        // The leaf measures its angle from the right, hence the -90. A mark gets the leaf's length
        // and the same foot and turn, so it lies along the leaf.
        return (
          leaf(angle * 0.08, 2, angle - 90, reach, {
            color: shade,
            width: width * (0.5 + 0.5 * grown),
            kind,
          }) + (mark ? turned(mark(reach), angle * 0.08, 2, angle - 90) : "")
        );
      })
      .join("");
    // The top shows from stage 2 on, either behind the leaves or in front of them, and may be left
    // out.
    return (
      (top?.behind && stage >= 2 ? top.draw(d, stage) : "") +
      leaves +
      (top && !top.behind && stage >= 2 ? top.draw(d, stage) : "")
    );
  };

/** Thorns in short pairs. */
const thorns = (points) =>
  path(
    points
      .map(([x, y]) => `M${x.toFixed(1)} ${y.toFixed(1)}l-4 -4M${x.toFixed(1)} ${y.toFixed(1)}l4 -4`)
      .join(""),
    {
      stroke: "#fff3c9",
      "stroke-width": 1.7,
      "stroke-linecap": "round",
    },
  );

/** An upright body with ribs, as wide as a finger or as a ball. */
function ribbed(x, foot, width, height, color) {
  const [left, top] = [x - width / 2, foot - height];
  // Half the height limits the round cap, so that a low body is not all cap and more.
  const radius = Math.min(width / 2, height / 2);
  const shape = `M${left} ${foot}V${top + radius}A${width / 2} ${radius} 0 0 1 ${left + width} ${top + radius}V${foot}Z`;
  const ribs = [-0.26, 0, 0.26]
    .map((share) => `M${x + share * width} ${foot}V${top + radius * 0.5}`)
    .join("");
  const points = [];
  // Rows of thorns sit on the ribs, 20 apart, and stop before the cap narrows. A body 160 high and
  // 46 wide with its foot at 4 has seven rows, from -6 to -126.
  for (let y = foot - 10; y > top + radius * 0.5; y -= 20)
    for (const share of [-0.26, 0, 0.26]) points.push([x + share * width, y]);
  return (
    path(shape, inked(color, 2.4)) +
    path(ribs, { stroke: tone(color, -0.1), "stroke-width": 2.4, "stroke-linecap": "round" }) +
    path(`M${left + width * 0.12} ${foot - 6}V${top + radius}`, {
      stroke: tone(color, 0.12),
      "stroke-width": 3.4,
      "stroke-linecap": "round",
    }) +
    thorns(points)
  );
}

/** A tall cactus with two arms. */
export const column =
  (blossom, color = "#3fa552") =>
  (d, stage) => {
    const height = [30, 84, 140, 156][stage];
    const width = [26, 36, 44, 46][stage];
    const arm = (side, y, length) => {
      const x = side * 46;
      return (
        bough(`M0 ${y}H${x}V${y - length}`, 21, color) +
        thorns([
          [x, y - length + 4],
          [x, y - length / 2],
        ])
      );
    };
    const arms = stage < 2 ? "" : arm(-1, -58, stage === 2 ? 24 : 38) + arm(1, -76, stage === 2 ? 18 : 36);
    // The side blossoms belong to the arms in full growth, whose lines end at -96 and -112. They
    // must move along when an arm's y or length changes.
    const tops = [
      [0, -height, 0.72],
      [-46, -100, 0.5],
      [46, -116, 0.5],
    ];
    // The body covers the inner ends of the arms. Its foot is 4 below the soil line, and the added
    // 4 keeps its top at -height.
    return (
      arms +
      ribbed(0, 4, width, height + 4, color) +
      (stage < BLOOM ? "" : tops.map(([x, y, size]) => turned(blossom(d), x, y - 2, 0, size)).join(""))
    );
  };

/** A ball of thorns that wears its blossoms as a crown. */
export const globe =
  (blossom, color = "#55ab4a") =>
  (d, stage) => {
    const width = [30, 62, 96, 112][stage];
    // These places fit the last width only: 0.88 * 112 puts the top of the ball at about -99.
    const tops = [
      [-28, -88, 0.6],
      [28, -88, 0.6],
      [0, -100, 0.8],
    ];
    const rib = (reach) => `M0 ${-0.88 * width}C${reach} ${-0.8 * width} ${reach} ${-0.1 * width} 0 4`;
    // Thorns spread widest at 0.42 of the width above the soil, near the middle of the ball: the
    // factor is 1.18 at 0.4 but 0.98 at 0.2.
    const points = [-0.3, -0.1, 0.1, 0.3].flatMap((x) =>
      [0.2, 0.4, 0.6].map((y) => [x * width * (1.2 - Math.abs(y - 0.42)), -y * width]),
    );
    const body =
      ellipse(0, -0.42 * width, width / 2, 0.46 * width, inked(color, 2.4)) +
      path([-0.5, -0.2, 0.2, 0.5].map((share) => rib(share * width)).join(""), {
        fill: "none",
        stroke: tone(color, -0.1),
        "stroke-width": 2.4,
      }) +
      ellipse(-0.24 * width, -0.66 * width, 0.12 * width, 0.06 * width, {
        fill: "#ffffff",
        opacity: 0.45,
        transform: `rotate(-35 ${-0.24 * width} ${-0.66 * width})`,
      }) +
      thorns(points);
    return (
      body +
      (stage < BLOOM ? "" : tops.map(([x, y, size]) => turned(blossom(d), x, y, x * 0.5, size)).join(""))
    );
  };

/** Flat pads, one on the other. */
export const pads =
  (fruit, color = "#4fae57") =>
  (d, stage) => {
    // Pads as [x, y, angle, length, width], placed by their foot. Growth only takes more from the
    // front, so a pad must come after the one that carries it.
    const all = [
      [0, 2, -90, 70, 50],
      [-14, -58, -126, 60, 44],
      [16, -60, -52, 62, 44],
      [0, -64, -90, 58, 40],
      [-46, -104, -98, 48, 36],
      [52, -108, -80, 48, 36],
    ].slice(0, [1, 2, 4, 6][stage]);
    const scale = [0.5, 0.85, 0.95, 1][stage];
    const drawn = all.map(([x, y, angle, length, width]) => {
      const turn = (angle * Math.PI) / 180;
      // Thorns are worked out in the plant's coordinates, not inside the turned pad, so they stay
      // upright.
      const points = [0.3, 0.55, 0.8].map((share) => [
        x + share * length * Math.cos(turn),
        y + share * length * Math.sin(turn),
      ]);
      return turned(path(blade(length, width), inked(color, 2.2)), x, y, angle) + thorns(points);
    });
    // These sit on the rims of the upper pads. The pad at -46, -104 ends near -53, -152, where the
    // first fruit is.
    const fruits = [
      [-52, -152],
      [60, -156],
      [2, -122],
      [-36, -146],
      [42, -152],
    ];
    // Scaling around 0, 0 keeps the foot in the soil.
    return turned(
      drawn.join("") + (stage < BLOOM ? "" : fruits.map(([x, y]) => turned(fruit(d), x, y, 0, 0.5)).join("")),
      0,
      0,
      0,
      scale,
    );
  };

/** Round leaves on the water, and a blossom over them. */
export const afloat = (blossom, color) => (d, stage) => {
  const pad = (x, y, width) =>
    ellipse(x, y, width / 2, width * 0.17, inked(GREEN, 2)) +
    path(`M${x} ${y}L${x + width * 0.34} ${y - width * 0.12}L${x + width * 0.2} ${y - width * 0.155}Z`, {
      fill: tone(GREEN, -0.14),
    }) +
    path(
      `M${x} ${y}L${x - width * 0.34} ${y - width * 0.05}M${x} ${y}L${x - width * 0.1} ${y + width * 0.12}`,
      {
        stroke: tone(GREEN, 0.12),
        "stroke-width": 1.6,
        "stroke-linecap": "round",
      },
    );
  // Leaves as [x, y, width], from back to front; the widest one comes last and lies nearest.
  const places = [
    [0, -6, 44],
    [-42, -2, 62],
    [42, -3, 62],
    [0, 4, 70],
  ].slice(0, [1, 2, 4, 4][stage]);
  const tall = [0, 0, 62, 84][stage];
  const small = stage === BLOOM ? stem(48, -50, { from: 20 }) + turned(bud(color), 48, -50, 10, 0.8) : "";
  const head = stage === BLOOM ? turned(blossom(d), 0, -tall, 0, 1.35) : turned(bud(color), 0, -tall, 0, 1.1);
  const water = ellipse(0, -5, 45, 7.5, { fill: "#5cc0ee" });
  // The leaves come after the stems and hide where these leave the water. Up to stage 1 the head
  // is left out.
  return (
    water + small + (stage < 2 ? "" : stem(0, -tall) + head) + places.map((place) => pad(...place)).join("")
  );
};
