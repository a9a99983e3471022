const mirrored = (markup) => `${markup}<g transform="translate(10 0) scale(-1 1)">${markup}</g>`;

/** A round shape with fluffy fur: its centre, and its horizontal and vertical radius. */
function fluff(x, y, width, height) {
  const at = (angle, reach) =>
    `${x + reach * width * Math.cos(angle)} ${y + reach * height * Math.sin(angle)}`;
  const tufts = Array.from({ length: 12 }, (_, hour) => (hour * Math.PI) / 6).map(
    (angle) => `Q${at(angle + Math.PI / 12, 1.12)} ${at(angle + Math.PI / 6, 0.96)}`,
  );
  return `M${at(0, 0.96)}${tufts.join("")}Z`;
}

/** The picture of the first lesson, in cells. It is drawn to fit the given board. */
export const koala = {
  width: 10,
  height: 10,
  body: [
    mirrored(
      `<path fill="#6f668c" d="${fluff(1.63, 3.03, 1.55, 1.92)}"/>` +
        `<path fill="#b3a6c6" d="${fluff(1.62, 2.92, 0.85, 1.08)}"/>`,
    ),
    `<path fill="#fbf8ff" d="M5 3.09C8.34 3.09 8.92 3.52 8.92 6.02S8.34 8.95 5 8.95S1.08 8.52 1.08 6.02S1.66 3.09 5 3.09Z"/>`,
    mirrored(`<ellipse cx="3.06" cy="5.62" rx="0.5" ry="0.65" fill="#2c1640"/>`),
    `<ellipse cx="5" cy="6.2" rx="0.64" ry="0.88" fill="#2c1640"/>`,
    `<path fill="none" stroke="#2c1640" stroke-width="0.14" stroke-linecap="round" d="M4.22 7.68Q5 8.3 5.78 7.68"/>`,
    // Reflections in its eyes and on its nose, each within a single cell.
    `<g fill="#fff"><circle cx="2.83" cy="5.4" r="0.145"/><circle cx="6.72" cy="5.4" r="0.145"/><ellipse cx="4.74" cy="5.72" rx="0.14" ry="0.2"/></g>`,
  ].join(""),
};
