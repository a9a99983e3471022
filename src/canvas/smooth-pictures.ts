import { filterQualitySubject } from "../config/filter-quality";

/** Has to be called whenever the canvas's size is set, as that resets its settings. */
export function smoothPictures(canvas: CanvasRenderingContext2D): void {
  const quality = filterQualitySubject.get();
  canvas.imageSmoothingEnabled = quality !== "none";
  if (quality !== "none") canvas.imageSmoothingQuality = quality;
}
