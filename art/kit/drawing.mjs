/** More digits make no visible difference. */
export const round = (value) => Number(value.toFixed(2));

/** An SVG under construction: kit functions add their gradients, blurs and clips to it and return markup. */
export class Drawing {
  #definitions = new Map();

  constructor(width, height) {
    this.width = width;
    this.height = height;
  }

  #define(markup) {
    let id = this.#definitions.get(markup);
    if (!id) {
      id = `d${this.#definitions.size}`;
      this.#definitions.set(markup, id);
    }
    return `url(#${id})`;
  }

  /** Stops are [offset, colour] or [offset, colour, opacity]; the direction is [x1, y1, x2, y2] of the shape's box. */
  linear(stops, [x1, y1, x2, y2] = [0, 0, 0, 1]) {
    return this.#define(
      `<linearGradient id="@" x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}">${markStops(stops)}</linearGradient>`,
    );
  }

  radial(stops, [cx, cy, r] = [0.5, 0.5, 0.5]) {
    return this.#define(
      `<radialGradient id="@" cx="${cx}" cy="${cy}" r="${r}">${markStops(stops)}</radialGradient>`,
    );
  }

  /** A linear gradient in the picture's own pixels, so that several shapes share one light. */
  sweep(stops, [x1, y1, x2, y2]) {
    return this.#define(
      `<linearGradient id="@" gradientUnits="userSpaceOnUse" x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}">${markStops(stops)}</linearGradient>`,
    );
  }

  blur(deviation) {
    return this.#define(
      `<filter id="@" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="${deviation}"/></filter>`,
    );
  }

  clip(markup) {
    return this.#define(`<clipPath id="@">${markup}</clipPath>`);
  }

  /** Shows what is under white areas, and hides what is under black ones. */
  mask(markup) {
    return this.#define(`<mask id="@">${markup}</mask>`);
  }

  filter(markup) {
    return this.#define(
      `<filter id="@" x="-20%" y="-20%" width="140%" height="140%" color-interpolation-filters="sRGB">${markup}</filter>`,
    );
  }

  toSvg(content, scale) {
    const definitions = [...this.#definitions]
      .map(([markup, id]) => markup.replace('"@"', `"${id}"`))
      .join("");
    return (
      `<svg xmlns="http://www.w3.org/2000/svg" width="${Math.round(this.width * scale)}" ` +
      `height="${Math.round(this.height * scale)}" viewBox="0 0 ${this.width} ${this.height}" ` +
      `preserveAspectRatio="none"><defs>${definitions}</defs>${content}</svg>`
    );
  }
}

function markStops(stops) {
  return stops
    .map(
      ([offset, color, opacity = 1]) =>
        `<stop offset="${offset}" stop-color="${color}"${opacity === 1 ? "" : ` stop-opacity="${opacity}"`}/>`,
    )
    .join("");
}

function attributes(values) {
  return Object.entries(values)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => ` ${name}="${typeof value === "number" ? round(value) : value}"`)
    .join("");
}

/** A rectangle with round corners. `looks` has attributes such as fill, stroke and opacity. */
export function box(x, y, width, height, radius, looks) {
  return `<rect${attributes({ x, y, width, height, rx: Math.min(radius, width / 2, height / 2), ...looks })}/>`;
}

export function circle(cx, cy, r, looks) {
  return `<circle${attributes({ cx, cy, r, ...looks })}/>`;
}

export function ellipse(cx, cy, rx, ry, looks) {
  return `<ellipse${attributes({ cx, cy, rx, ry, ...looks })}/>`;
}

export function path(d, looks) {
  return `<path${attributes({ d, ...looks })}/>`;
}

/** The attributes of a line with round ends. */
export const roundLine = (stroke, width, looks) => ({
  fill: "none",
  stroke,
  "stroke-width": width,
  "stroke-linecap": "round",
  ...looks,
});

export function group(content, looks) {
  return `<g${attributes(looks)}>${content}</g>`;
}
