import type { Page } from "playwright-core";
import { centreOf, type Point, type Size } from "../../src/canvas/geometry";
import { measureLayout } from "../../src/puzzle/canvas/game-layout";
import { traySlots } from "../../src/puzzle/canvas/tray-slots";
import { holderSlot, TrayPiece } from "../../src/puzzle/engine/tray-piece";
import { BlockData } from "../../src/puzzle/rules/block-data";
import type { BoardCells, BoardPosition } from "../../src/puzzle/rules/board-cells";
import { getMatched } from "../../src/puzzle/rules/board-helper";

interface SavedGame {
  readonly score: number;
  readonly step: number;
  readonly board: BoardCells;
  readonly pieces: readonly TrayPiece[];
}

/** A player's hand on the canvas of a classic game: it sees what the game has saved, and moves as a finger does. */
export class Hand {
  private readonly layout;
  private readonly slots;

  constructor(
    private readonly page: Page,
    size: Size,
  ) {
    const surroundings = { insets: { top: 0, bottom: 0 }, bannerHeight: 53, hasPropRow: true };
    this.layout = measureLayout(size, surroundings);
    this.slots = traySlots(this.layout).slots;
  }

  /** Waits until the game lies on the table. */
  async sitDown(): Promise<void> {
    await this.page.locator(".route:not([inert]) canvas").waitFor();
    await this.page.waitForFunction(() => localStorage.getItem("CapacitorStorage.current_game_v1"));
    await this.page.waitForTimeout(500);
  }

  /** The game as it would be taken up now; nothing when there is none to take up. */
  async look(): Promise<SavedGame | undefined> {
    const text = await this.page.evaluate(() => localStorage.getItem("CapacitorStorage.current_game_v1"));
    if (!text) return undefined;
    const { score, step, currentBoardData, currentCandidateList } = JSON.parse(text);
    return {
      score,
      step,
      board: currentBoardData.map(BlockData.fromString),
      pieces: currentCandidateList.map((piece: string, slot: number) => TrayPiece.fromString(slot, piece)),
    };
  }

  /** Drags a piece from its slot to the board, and lets go. */
  async place(piece: TrayPiece, { row, col }: BoardPosition): Promise<void> {
    const { boardRect, cellWidth } = this.layout;
    const pitch = cellWidth + 1;
    const height = piece.shape.rows * pitch;
    const slot = centreOf(this.slots[piece.slot] ?? boardRect);
    // The piece floats above the finger.
    const target = {
      x: boardRect.left + 1 + (col + piece.shape.cols / 2) * pitch,
      y: boardRect.top + 1 + row * pitch + height + 2 * cellWidth,
    };
    await this.drag(slot, target);
  }

  /** One move wherever something fits, or the last piece into the holder slot. Answers false when nothing helps. */
  async playOne(): Promise<boolean> {
    const game = await this.look();
    if (!game) return false;
    const left = game.pieces.filter((piece) => !piece.used);
    for (const piece of left) {
      const [position] = getMatched(game.board, piece.shape, 1);
      if (!position) continue;
      await this.place(piece, position);
      return true;
    }
    const [last] = left;
    if (!last || left.length > 1 || last.slot === holderSlot) return false;
    await this.drag(centreOf(this.slots[last.slot] ?? this.slots[0]), centreOf(this.slots[holderSlot]));
    return true;
  }

  private async drag(from: Point, to: Point): Promise<void> {
    const { mouse } = this.page;
    await mouse.move(from.x, from.y);
    await mouse.down();
    // A tap turns the piece: a drag shows itself while the finger is still in the slot.
    await mouse.move(from.x, from.y - 10);
    await mouse.move(to.x, to.y, { steps: 4 });
    // The piece moves with the next frame.
    await this.page.evaluate(
      () => new Promise((shown) => requestAnimationFrame(() => requestAnimationFrame(shown))),
    );
    await mouse.up();
  }
}
