import type { Mouse, Page } from "playwright-core";
import { centreOf, type Point, type Size } from "../../src/canvas/geometry";
import { measureLayout } from "../../src/puzzle/canvas/game-layout";
import { traySlots } from "../../src/puzzle/canvas/tray/tray-slots";
import { holderSlot, TrayPiece } from "../../src/puzzle/engine/tray-piece";
import { BlockData } from "../../src/puzzle/rules/block-data";
import type { BoardCells, BoardPosition } from "../../src/puzzle/rules/board-cells";
import { getMatched } from "../../src/puzzle/rules/board-helper";

const savedKey = "CapacitorStorage.current_game_v1";
const playerKey = "CapacitorStorage.local_firestore_user_v1";

interface SavedGame {
  readonly score: number;
  readonly step: number;
  readonly board: BoardCells;
  readonly pieces: readonly TrayPiece[];
}

interface PieceSize {
  readonly rows: number;
  readonly cols: number;
}

const fits = (board: BoardCells, piece: TrayPiece): boolean =>
  !piece.used && getMatched(board, piece.shape, 1).length > 0;

/** The game on the top page, once it can be played. */
export const gameInUse = ".route:not([inert]) .game-canvas[aria-busy=false]";

export const waitForGame = (page: Page): Promise<void> => page.locator(gameInUse).waitFor();

/**
 * Repeats a move until the game has stored it: a dialog that opens meanwhile makes it fail. Returns whether the game
 * goes on.
 */
export async function moveOnce(page: Page, key: string, move: () => Promise<void>): Promise<boolean> {
  const stored = () => page.evaluate((key) => localStorage.getItem(key), key);
  const before = await stored();
  const isDone = async () => (await stored()) !== before;
  while (!(await isDone())) {
    await move();
    for (let wait = 0; wait < 50 && !(await isDone()); wait++) await page.waitForTimeout(100);
  }
  return (await stored()) !== null;
}

/** The mouse or a finger. */
export type Pointer = Pick<Mouse, "move" | "down" | "up">;

/** Plays a classic game: reads the saved game, and makes moves like a finger. */
export class Hand {
  readonly layout;
  readonly slots;

  constructor(
    readonly page: Page,
    size: Size,
    private readonly pointer: Pointer = page.mouse,
    hasPropsAndHolder = true,
  ) {
    const surroundings = { insets: { top: 0, bottom: 0 }, hasPropRow: hasPropsAndHolder };
    this.layout = measureLayout(size, surroundings);
    this.slots = traySlots(this.layout, hasPropsAndHolder).slots;
  }

  /** Waits until the game can be played. */
  async waitUntilReady(): Promise<void> {
    await this.page.waitForFunction(() => performance.getEntriesByName("playable").length > 0);
    // Closes dialogs that open meanwhile before the next move.
    await this.page.addLocatorHandler(this.page.locator(".task-guide"), (guide) =>
      guide.click({ position: { x: 20, y: 400 } }),
    );
    await this.page.addLocatorHandler(this.page.locator(".round-reward-continue"), (button) =>
      button.click(),
    );
    await waitForGame(this.page);
  }

  /** Returns the saved game, or `undefined` if it has ended. */
  async look(): Promise<SavedGame | undefined> {
    const text = await this.savedText();
    const player = await this.page.evaluate((key) => localStorage.getItem(key), playerKey);
    if (!text) return undefined;
    const { id, score, step, currentBoardData, currentCandidateList } = JSON.parse(text);
    const board: BoardCells = currentBoardData.map(BlockData.fromString);
    const pieces: TrayPiece[] = currentCandidateList.map((piece: string, slot: number) =>
      TrayPiece.fromString(slot, piece),
    );
    const hasEnded = player && JSON.parse(player).last_end === `${id}-${step}`;
    // A revived game is also marked as ended, but goes on.
    if (hasEnded && !pieces.some((piece) => fits(board, piece))) return undefined;
    return { score, step, board, pieces };
  }

  /** Makes one move. Returns the game after it, or `undefined` if it has ended. */
  async playOne(): Promise<SavedGame | undefined> {
    const before = await this.progress();
    // A dialog that opens during a move makes it fail.
    while ((await this.progress()) === before) {
      const game = await this.look();
      if (!game) return undefined;
      // A page takes no touches while it opens. Hovering also closes dialogs on top of it.
      const canvas = this.page.locator(".route:not([inert]) .game-canvas");
      if (!(await canvas.isVisible())) await canvas.hover({ trial: true });
      await this.move(game);
      for (let wait = 0; wait < 20 && (await this.progress()) === before; wait++) {
        await this.page.waitForTimeout(50);
      }
    }
    return this.look();
  }

  /** Changes when a piece is placed or parked, but not when it is only rotated. */
  private async progress(): Promise<string> {
    const { step, currentCandidateList = [] } = JSON.parse((await this.savedText()) ?? "{}");
    return `${step} ${currentCandidateList.map(([isLeft]: string) => isLeft)}`;
  }

  /** Drops a piece, rotates and drops one, or parks one in the holder slot: whatever keeps the game going. */
  async move({ board, pieces }: SavedGame): Promise<void> {
    const left = pieces.filter((piece) => !piece.used);
    for (let turns = 0; turns < 4; turns++) {
      for (const piece of left) {
        const [position] = getMatched(board, piece.shape, 1);
        if (!position) continue;
        for (let tap = 0; tap < turns; tap++) await this.tap(this.slotOf(piece));
        return this.place(piece, position);
      }
      const [last] = left;
      if (last && left.length === 1 && last.slot !== holderSlot) {
        return drag(this.page, this.pointer, this.slotOf(last), centreOf(this.slots[holderSlot]));
      }
      for (const piece of left) piece.shape = piece.shape.rotate();
    }
  }

  place(piece: TrayPiece, position: BoardPosition): Promise<void> {
    return this.dragToBoard(this.slotOf(piece), piece.shape, position);
  }

  /** Drags the piece in a slot to the board, and drops it. */
  async dragToBoard(slot: Point, { rows, cols }: PieceSize, { row, col }: BoardPosition): Promise<void> {
    const { boardRect, cellWidth } = this.layout;
    const pitch = cellWidth + 1;
    // The piece floats above the finger.
    await drag(this.page, this.pointer, slot, {
      x: boardRect.left + 1 + (col + cols / 2) * pitch,
      y: boardRect.top + 1 + (row + rows) * pitch + 2 * cellWidth,
    });
  }

  private savedText(): Promise<string | null> {
    return this.page.evaluate((key) => localStorage.getItem(key), savedKey);
  }

  private slotOf(piece: TrayPiece): Point {
    return centreOf(this.slots[piece.slot] ?? this.layout.boardRect);
  }

  async tap({ x, y }: Point): Promise<void> {
    await this.pointer.move(x, y);
    await this.pointer.down();
    await this.pointer.up();
    await this.page.waitForTimeout(350);
  }
}

/** Drags something from one place to another. */
export async function drag(page: Page, pointer: Pointer, from: Point, to: Point): Promise<void> {
  await pointer.move(from.x, from.y);
  await pointer.down();
  // First a little upwards: otherwise it would be a tap, which rotates the piece, or would scroll the tray.
  await pointer.move(from.x, from.y - 10);
  await pointer.move(to.x, to.y, { steps: 4 });
  // The piece moves with the next frame.
  await page.evaluate(
    () => new Promise((shown) => requestAnimationFrame(() => requestAnimationFrame(shown))),
  );
  await pointer.up();
}
