import { later } from "../../base/frames";
import { Injector } from "../../base/injector";
import { FrameLoop } from "../../canvas/frame-loop";
import type { Point, Rect } from "../../canvas/geometry";
import { LayerView } from "../../canvas/layer-view";
import { Pictures } from "../../canvas/pictures";
import { Stage } from "../../canvas/stage";
import { CrashlyticsUtils } from "../../reporting/crashlytics-utils";
import { CoinFlight } from "./coin-flight";
import "./add-coin-widget.css";

interface Way {
  /** Where the reward was earned. */
  readonly from: Element | Point;
  /** The counter's picture. Without one, nothing is shown. */
  readonly target: Element | Rect | null | undefined;
}

/** More than this many can't be told apart. */
const most = 25;

export class AddCoinWidget {
  /**
   * Animates a reward that is already credited, flying to its counter, and resolves when all of it has landed. Points
   * and rectangles are relative to the page.
   */
  static async runAnimation(page: HTMLElement, asset: string, n: number, way: Way): Promise<void> {
    const pictures = Injector.provide(Pictures);
    const target = way.target instanceof Element ? rectOn(page, way.target) : way.target;
    if (!target) return;
    const from =
      way.from instanceof Element ? { corner: cornerIn(rectOn(page, way.from), target) } : way.from;
    const image = await pictures.preCache(asset);
    if (!image || !page.isConnected) return;

    const canvas = document.createElement("canvas");
    canvas.className = "add-coin";
    page.append(canvas);
    const flight = new CoinFlight(
      new Stage(pictures),
      { image, n: Math.min(n, most), from, target },
      Math.random,
    );
    const view = new LayerView(canvas, flight, Injector.provide(CrashlyticsUtils).recordError);
    view.resize(flight.area);
    new FrameLoop([view]);
    await flight.landed;
    later(() => {
      view.dispose();
      canvas.remove();
    });
  }
}

/** The corner of an area as large as the target, centred on where the reward was earned. */
const cornerIn = ({ left, top, width, height }: Rect, target: Rect): Point => ({
  x: left + (width - target.width) / 2,
  y: top + (height - target.height) / 2,
});

function rectOn(page: HTMLElement, element: Element): Rect {
  const { left, top } = page.getBoundingClientRect();
  const rect = element.getBoundingClientRect();
  return { left: rect.left - left, top: rect.top - top, width: rect.width, height: rect.height };
}
