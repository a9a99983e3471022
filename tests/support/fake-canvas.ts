/** A canvas that takes whatever is drawn on it. What a test wants to see of that, it brings along. */
export const fakeCanvas = (own: object): CanvasRenderingContext2D =>
  new Proxy(own, {
    get: (target, name) => Reflect.get(target, name) ?? (() => ({ a: 1, width: 1, addColorStop() {} })),
  }) as CanvasRenderingContext2D;
