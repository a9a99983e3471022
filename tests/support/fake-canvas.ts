/** The number of arguments if only a part of a picture is drawn. */
const partLength = 8;

/** A canvas that accepts all calls. Tests pass in the methods that they want to observe. */
export const fakeCanvas = (own: object): CanvasRenderingContext2D =>
  new Proxy(own, {
    get(target, name) {
      const member = Reflect.get(target, name) ?? (() => ({ a: 1, width: 1, addColorStop() {} }));
      if (name !== "drawImage") return member;
      return (image: unknown, ...place: unknown[]) =>
        image instanceof KeptPicture && place.length < partLength
          ? image.showOn(target)
          : member(image, ...place);
    },
  }) as CanvasRenderingContext2D;

/** Measures texts. Tests may replace `widthOf`. */
export const ruler = {
  widthOf: (text: string): number => 5 * text.length,
  measureText: (text: string) => ({
    width: ruler.widthOf(text),
    fontBoundingBoxAscent: 10,
    fontBoundingBoxDescent: 3,
  }),
};

/** An offscreen canvas. Its calls are recorded, and repeated where it is drawn. */
class KeptPicture extends EventTarget {
  private steps: ((canvas: object) => void)[] = [];
  private pixels = 0;

  get width(): number {
    return this.pixels;
  }

  set width(pixels: number) {
    this.pixels = pixels;
    this.steps = [];
  }

  getContext(): CanvasRenderingContext2D {
    const keep = (step: (canvas: object) => void) => void this.steps.push(step);
    return new Proxy(
      {},
      {
        get:
          (_, name) =>
          (...values: unknown[]) => {
            if (name === "measureText") return ruler.measureText(`${values[0]}`);
            keep((canvas) => Reflect.get(fakeCanvas(canvas), name).apply(canvas, values));
            return { a: 1, width: 1, addColorStop() {} };
          },
        set: (_, name, value) => {
          keep((canvas) => Reflect.set(canvas, name, value));
          return true;
        },
      },
    ) as CanvasRenderingContext2D;
  }

  showOn(canvas: object): void {
    for (const step of this.steps) step(canvas);
  }
}

const document = { createElement: () => new KeptPicture(), fonts: new EventTarget() };
Object.assign(globalThis, { document, window: globalThis, devicePixelRatio: 1 });
