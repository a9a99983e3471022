/** What a game canvas draws. Its owner calls the objects in a fixed order; later ones cover earlier ones. */
export interface GameObj {
  render(canvas: CanvasRenderingContext2D): void;
}
