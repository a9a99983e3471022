import { fakeCanvas } from "./fake-canvas";

/** The texts that `render` writes on a canvas, in order. */
export function writtenTexts(render: (canvas: CanvasRenderingContext2D) => void): string[] {
  const texts: string[] = [];
  render(fakeCanvas({ fillText: (text: string) => texts.push(text) }));
  return texts;
}
