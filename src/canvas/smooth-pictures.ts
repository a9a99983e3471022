import { filterQualitySubject } from "../config/filter-quality";

/** To be called whenever the canvas has got another size: with that, it forgets how it draws. */
export function smoothPictures(canvas: CanvasRenderingContext2D): void {
  const quality = filterQualitySubject.get();
  canvas.imageSmoothingEnabled = quality !== "none";
  if (quality !== "none") canvas.imageSmoothingQuality = quality;
}
