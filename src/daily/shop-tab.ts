import type { Rect } from "../canvas/geometry";

/** Where rewards fly to from a dialog over home: to the shop, the first of its four tabs. */
export function shopTabOn({ clientWidth: width, clientHeight: height }: HTMLElement): Rect {
  const isRightToLeft = document.documentElement.dir === "rtl";
  const across = isRightToLeft ? (7 * width) / 8 : width / 8;
  return { left: across - 15, top: height - 67, width: 30, height: 30 };
}
