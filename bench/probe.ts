/** What the page notes of its frames. */
export interface Probe {
  /** How long the game worked for each frame, in milliseconds. */
  readonly frames: number[];
  /** From now on the pictures of the fullest frame are kept. */
  watchPictures(): void;
  /** How long it takes to draw just those pictures, in milliseconds. */
  drawBare(): number;
}

declare global {
  interface Window {
    probe: Probe;
  }
}

interface Picture {
  readonly transform: DOMMatrix;
  readonly parameters: Parameters<CanvasRenderingContext2D["drawImage"]>;
}

/** Runs in the page, before the game. */
export function installProbe(): void {
  const frames: number[] = [];
  let pictures: Picture[] = [];
  let fullest: Picture[] = [];
  const request = window.requestAnimationFrame.bind(window);
  window.requestAnimationFrame = (callback) =>
    request((now) => {
      const start = performance.now();
      callback(now);
      frames.push(performance.now() - start);
      if (pictures.length > fullest.length) fullest = pictures;
      pictures = [];
    });

  const draw = CanvasRenderingContext2D.prototype.drawImage;
  window.probe = {
    frames,
    watchPictures() {
      CanvasRenderingContext2D.prototype.drawImage = function (...parameters: unknown[]) {
        const picture = { transform: this.getTransform(), parameters: parameters as Picture["parameters"] };
        pictures.push(picture);
        draw.apply(this, picture.parameters);
      };
    },
    drawBare() {
      CanvasRenderingContext2D.prototype.drawImage = draw;
      const canvas = document.querySelector("canvas")?.getContext("2d") as CanvasRenderingContext2D;
      const rounds = 100;
      const start = performance.now();
      for (let round = 0; round < rounds; round++) {
        for (const { transform, parameters } of fullest) {
          canvas.setTransform(transform);
          draw.apply(canvas, parameters);
        }
      }
      return (performance.now() - start) / rounds;
    },
  };
}
