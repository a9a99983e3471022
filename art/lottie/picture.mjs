import svgpath from "svgpath";
import { part, still } from "./motion.mjs";

/**
 * Turns markup of the picture kit into shapes of an animation, so that coins, stars and bricks are the same
 * things here and there. It knows what the kit writes: boxes, circles, paths and groups in plain colours or
 * gradients.
 */

/** Replaces the kit's Drawing, and records its gradients. */
class Palette {
  gradients = [];

  #keep(gradient) {
    this.gradients.push(gradient);
    return `url(#${this.gradients.length - 1})`;
  }

  linear(stops, [x1, y1, x2, y2] = [0, 0, 0, 1]) {
    return this.#keep({
      t: 1,
      stops,
      ends: ([x, y, w, h]) => [
        [x + x1 * w, y + y1 * h],
        [x + x2 * w, y + y2 * h],
      ],
    });
  }

  radial(stops, [cx, cy, r] = [0.5, 0.5, 0.5]) {
    return this.#keep({
      t: 2,
      stops,
      ends: ([x, y, w, h]) => [
        [x + cx * w, y + cy * h],
        [x + (cx + r) * w, y + cy * h],
      ],
    });
  }

  sweep(stops, [x1, y1, x2, y2]) {
    return this.#keep({
      t: 1,
      stops,
      ends: () => [
        [x1, y1],
        [x2, y2],
      ],
    });
  }
}

/** `draw` gets the palette in place of a Drawing. */
export function picture(draw) {
  const palette = new Palette();
  const open = [{ parts: [] }];
  for (const [, closing, tag, text] of draw(palette).matchAll(/<(\/?)(\w+)([^>]*)>/g)) {
    const looks = Object.fromEntries(
      [...text.matchAll(/([\w-]+)="([^"]*)"/g)].map(([, name, value]) => [name, value]),
    );
    if (tag === "g" && !closing) {
      open.push({ parts: [], looks });
      continue;
    }
    const inside = closing ? open.pop() : { parts: outlineOf(tag, looks, palette), looks };
    open.at(-1).parts.push(part(inside.parts, placeOf(inside.looks)));
  }
  return topFirst(open[0].parts);
}

/** Reverses the order: in an animation, the top shape comes first. */
const topFirst = (groups) =>
  groups
    .map((group) =>
      group.it.some(({ ty }) => ty === "gr")
        ? { ...group, it: topFirst(group.it.slice(0, -1)).concat(group.it.slice(-1)) }
        : group,
    )
    .reverse();

function outlineOf(tag, looks, palette) {
  const number = (name) => Number(looks[name] ?? 0);
  if (tag === "rect") {
    const [x, y, w, h] = ["x", "y", "width", "height"].map(number);
    const outline = { ty: "rc", p: still([x + w / 2, y + h / 2]), s: still([w, h]), r: still(number("rx")) };
    return [outline, ...paintsOf(looks, palette, [x, y, w, h])];
  }
  if (tag === "circle" || tag === "ellipse") {
    const [x, y, rx, ry] = [
      number("cx"),
      number("cy"),
      number(tag === "circle" ? "r" : "rx"),
      number(tag === "circle" ? "r" : "ry"),
    ];
    const outline = { ty: "el", p: still([x, y]), s: still([2 * rx, 2 * ry]) };
    return [outline, ...paintsOf(looks, palette, [x - rx, y - ry, 2 * rx, 2 * ry])];
  }
  const outlines = curvesOf(looks.d);
  const points = outlines.flatMap(({ ks }) => ks.k.v);
  const [left, top] = [0, 1].map((side) => Math.min(...points.map((point) => point[side])));
  const [right, bottom] = [0, 1].map((side) => Math.max(...points.map((point) => point[side])));
  return [...outlines, ...paintsOf(looks, palette, [left, top, right - left, bottom - top])];
}

/** The lines of an SVG path, each as corners with handles. */
export function curvesOf(d) {
  const lines = [];
  let line;
  const add = (point, handle = [0, 0]) => {
    line.v.push(point);
    line.i.push(handle);
    line.o.push([0, 0]);
  };
  svgpath(d)
    .abs()
    .unarc()
    .unshort()
    .iterate(([command, ...n], _, x, y) => {
      const handles = {
        C: [n.slice(0, 2), n.slice(2, 4)],
        Q: [
          [x + (2 * (n[0] - x)) / 3, y + (2 * (n[1] - y)) / 3],
          [n[2] + (2 * (n[0] - n[2])) / 3, n[3] + (2 * (n[1] - n[3])) / 3],
        ],
      }[command];
      if (command === "M") {
        line = { v: [], i: [], o: [], c: false };
        lines.push(line);
        add(n);
      } else if (command === "Z") {
        line.c = true;
        closeOnStart(line);
      } else {
        const end = { H: [n[0], y], V: [x, n[0]] }[command] ?? n.slice(-2);
        if (handles) line.o[line.o.length - 1] = [handles[0][0] - x, handles[0][1] - y];
        add(end, handles && [handles[1][0] - end[0], handles[1][1] - end[1]]);
      }
    });
  return lines.map((curves) => ({ ty: "sh", ks: still(curves) }));
}

/** Merges the last corner with the first one if they are at the same place. */
function closeOnStart({ v, i, o }) {
  if (Math.hypot(v.at(-1)[0] - v[0][0], v.at(-1)[1] - v[0][1]) > 0.01) return;
  i[0] = i.at(-1);
  for (const points of [v, i, o]) points.pop();
}

function paintsOf(looks, palette, box) {
  const opacity = 100 * Number(looks.opacity ?? 1);
  const stroke = looks.stroke && {
    ...paint(looks.stroke, "s"),
    w: still(Number(looks["stroke-width"] ?? 1)),
    lc: 2,
    lj: 2,
  };
  const fill = looks.fill === "none" ? undefined : paint(looks.fill ?? "#000000", "f");
  return [stroke, fill].filter(Boolean);

  function paint(style, kind) {
    const { t, stops, ends } = palette.gradients[/url\(#(\d+)\)/.exec(style)?.[1]] ?? {};
    if (!stops) return { ty: { f: "fl", s: "st" }[kind], c: still(rgb(style)), o: still(opacity) };
    const [start, end] = ends(box);
    return {
      ty: { f: "gf", s: "gs" }[kind],
      ...gradient(stops),
      t,
      s: still(start),
      e: still(end),
      o: still(opacity),
    };
  }
}

export const gradient = (stops) => ({
  g: {
    p: stops.length,
    k: still([
      ...stops.flatMap(([place, colour]) => [place, ...rgb(colour)]),
      ...(stops.some(([, , opacity = 1]) => opacity < 1)
        ? stops.flatMap(([place, , opacity = 1]) => [place, opacity])
        : []),
    ]),
  },
});

export const rgb = (hex) => [1, 3, 5].map((start) => Number.parseInt(hex.slice(start, start + 2), 16) / 255);

function placeOf({ transform = "" }) {
  const numbersOf = (name) =>
    new RegExp(`${name}\\(([^)]*)\\)`).exec(transform)?.[1].split(/[ ,]+/).map(Number);
  const [x, y] = numbersOf("translate") ?? [0, 0];
  const [turn, ...around] = numbersOf("rotate") ?? [];
  const [left, top] = around.length ? around : [0, 0];
  return {
    at: [x + left, y + top],
    anchor: around.length ? around : undefined,
    turn,
    scale: numbersOf("scale"),
  };
}
