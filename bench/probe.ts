/** Keeps what the game draws, so that it can be drawn again without the game. */
export interface Probe {
  /** From now on the pictures of each frame are kept. */
  watch(): void;
  /** Draws the kept frames once more, nothing but their pictures. */
  replay(): Promise<void>;
}

declare global {
  interface Window {
    probe: Probe;
  }
}

interface Frame {
  readonly canvas: CanvasRenderingContext2D;
  readonly pictures: {
    readonly opacity: number;
    readonly transform: readonly [number, number, number, number, number, number];
    readonly parameters: Parameters<CanvasRenderingContext2D["drawImage"]>;
  }[];
}

/** Runs in the page, before the game. */
export function installProbe(): void {
  const { clearRect, drawImage } = CanvasRenderingContext2D.prototype;
  const frames: Frame[] = [];

  window.probe = {
    watch() {
      CanvasRenderingContext2D.prototype.clearRect = function (...area) {
        frames.push({ canvas: this, pictures: [] });
        clearRect.apply(this, area);
      };
      CanvasRenderingContext2D.prototype.drawImage = function (...values: unknown[]) {
        const parameters = values as Frame["pictures"][number]["parameters"];
        const { a, b, c, d, e, f } = this.getTransform();
        const picture = { opacity: this.globalAlpha, transform: [a, b, c, d, e, f], parameters } as const;
        frames.at(-1)?.pictures.push(picture);
        drawImage.apply(this, parameters);
      };
    },

    async replay() {
      Object.assign(CanvasRenderingContext2D.prototype, { clearRect, drawImage });
      for (const { canvas, pictures } of frames) {
        await new Promise(requestAnimationFrame);
        canvas.resetTransform();
        canvas.clearRect(0, 0, canvas.canvas.width, canvas.canvas.height);
        for (const { opacity, transform, parameters } of pictures) {
          canvas.setTransform(...transform);
          canvas.globalAlpha = opacity;
          canvas.drawImage(...parameters);
        }
      }
    },
  };
}
