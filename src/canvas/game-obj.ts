/** Everything that a game canvas is made of. Its owner calls it in a fixed order, later ones cover earlier ones. */
export interface GameObj {
  render(canvas: CanvasRenderingContext2D): void;
}
