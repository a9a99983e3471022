import { fakeCanvas } from "./fake-canvas";

/** The texts that something writes on a canvas, in their order. */
export function writtenTexts(render: (canvas: CanvasRenderingContext2D) => void): string[] {
  const texts: string[] = [];
  const canvas = {
    measureText: (text: string) => ({
      width: 5 * text.length,
      fontBoundingBoxAscent: 10,
      fontBoundingBoxDescent: 3,
    }),
    fillText: (text: string) => texts.push(text),
  };
  render(fakeCanvas(canvas));
  return texts;
}
