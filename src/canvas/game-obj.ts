/**
 * Everything that a game canvas draws. The owner calls its objects in a fixed order, and later ones cover earlier ones.
 */
export interface GameObj {
  render(canvas: CanvasRenderingContext2D): void;
}
