import { GameAnimation } from "../../../canvas/game-animation";
import type { Rect } from "../../../canvas/geometry";
import type { Drop } from "../../engine/game-host";
import { type BoardCells, positionOf } from "../../rules/board-cells";
import type { CollectedItem } from "../../rules/items";
import { reviveArea } from "../../rules/revive-area";
import type { Scene } from "../scene";
import { lineLook } from "./board-drop-preview";
import { type LeavingCell, WipeAnimation } from "./wipe-animation";
import { wipeParticlePicture } from "./wipe-particle-picture";
import { wipeSparks } from "./wipe-sparks";

const secondsPerStep = 0.03;
/** In seconds: when a bomb reaches a cell. */
export const bombTime = ({ index }: Pick<CollectedItem, "index">): number =>
  secondsPerStep * reviveArea.indexOf(index);
/** In seconds: after this, a bomb's last sparks are almost invisible. */
const bombRest = 0.897;

/** All cells that are leaving the board, from any number of wipes at once. */
export class BoardWipes {
  private readonly running = new Set<WipeAnimation>();

  constructor(
    private readonly scene: Scene,
    private readonly rects: readonly Rect[],
  ) {
    // Loaded early, so that the first wipe has its particles.
    const pictures = [1, 2].flatMap((lineCount) => wipeParticlePicture(scene, lineCount) ?? []);
    void scene.stage.pictures.preCacheList(pictures);
  }

  /** The lines that a drop has completed disappear in the style of its piece. */
  showDrop({ before, matched, wiped }: Drop): void {
    if (!wiped.willWipe) return;
    const look = lineLook(matched.shape);
    const sparksOf = wipeSparks(this.scene, wiped.lineCount);
    const leaving = this.scene.engine.board.flatMap((cell, index): LeavingCell | [] => {
      const { row, col } = positionOf(index);
      if (cell.isFilled || !wiped.contains(row, col)) return [];
      const was = before[index];
      const sparks = sparksOf(was?.isFilled ? was : look);
      return { index, look, place: wiped.rows.has(row) ? col : row, start: 0, sparks };
    });
    this.start(leaving);
  }

  bomb(onFinish: () => void): readonly CollectedItem[] {
    const { engine } = this.scene;
    const before = engine.board;
    const items = engine.reborn();
    this.clearInTurn(before, reviveArea, bombRest, onFinish);
    return items;
  }

  clearAll(onFinish: () => void): void {
    const { engine } = this.scene;
    const before = engine.board;
    engine.clearBoard();
    const filled = before.flatMap((cell, index) => (cell.isFilled ? index : []));
    this.clearInTurn(before, filled, 0, onFinish);
  }

  render(canvas: CanvasRenderingContext2D): void {
    for (const wipe of this.running) wipe.renderCells(canvas);
    for (const wipe of this.running) wipe.renderSparks(canvas);
  }

  /** One cell after another, each as it looked before. */
  private clearInTurn(
    before: BoardCells,
    order: readonly number[],
    rest: number,
    onFinish: () => void,
  ): void {
    const { engine, stage } = this.scene;
    const sparksOf = wipeSparks(this.scene, 0);
    const leaving = order.flatMap((index, step): LeavingCell | [] => {
      const look = before[index];
      if (!look?.isFilled || engine.board[index]?.isFilled) return [];
      return { index, look, place: 0, start: step * secondsPerStep, sparks: sparksOf(look) };
    });
    this.start(leaving);
    const steps = Math.max(order.length, 1);
    new GameAnimation(stage, steps * secondsPerStep + rest, { onFinish }).startAnimation();
  }

  private start(leaving: readonly LeavingCell[]): void {
    const wipe = new WipeAnimation(this.scene, this.rects, leaving, () => this.running.delete(wipe));
    this.running.add(wipe);
  }
}
