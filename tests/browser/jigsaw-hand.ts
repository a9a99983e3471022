/*
 * Plays jigsaw levels in a browser as a player would, without access to the running game. It
 * rebuilds the level from the text that the game saves, computes with the game's own layout code
 * where things are on the screen, and sends drags or clicks there. Each move reads the saved level
 * anew, and it counts once that text has changed. Wait until the level is ready before the first
 * move.
 */
import type { Page } from "playwright-core";
import { centreOf, type Point, type Size } from "../../src/canvas/geometry";
import { measureCasualLayout, rectOnBoard } from "../../src/jigsaw/canvas/casual-layout";
import { TraySlots } from "../../src/jigsaw/canvas/tray-slots";
import { CasualGameEngine } from "../../src/jigsaw/engine/casual-game-engine";
import type { CasualGameData } from "../../src/jigsaw/rules/casual-game-data";
import { BlockData } from "../../src/puzzle/rules/block-data";
import type { BoardPosition } from "../../src/puzzle/rules/board-cells";
import { drag, moveOnce, type Pointer, waitForGame } from "./hand";

const savedKey = "CapacitorStorage.current_casual_game_v1";

/** Plays a jigsaw level: reads the saved game, and makes moves like a finger. */
export class JigsawHand {
  constructor(
    private readonly page: Page,
    private readonly size: Size,
    private readonly pointer: Pointer = page.mouse,
  ) {}

  /** Waits until a level can be played. With `before`, it has to be another level than that. */
  async waitUntilReady(before?: string): Promise<CasualGameEngine> {
    // A level that has just ended may still be saved, so its id is compared with the given one.
    // Without one, the first saved level will do.
    await this.page.waitForFunction(
      ([key, id]) => {
        const text = localStorage.getItem(key);
        return performance.getEntriesByName("playable").length > 0 && text && JSON.parse(text).id !== id;
      },
      [savedKey, before] as const,
    );
    await waitForGame(this.page);
    return this.look();
  }

  /** Returns the saved level. */
  async look(): Promise<CasualGameEngine> {
    const text = await this.savedText();
    if (!text) throw new Error("No level is saved");
    const saved = JSON.parse(text);
    // This engine only serves to read the level and is separate from the one in the page: changing
    // it doesn't affect the game.
    const engine = new CasualGameEngine({}, () => 0);
    engine.start({
      ...saved,
      baseBoardData: saved.baseBoardData.map(BlockData.fromString),
    } satisfies CasualGameData);
    return engine;
  }

  /** Makes one move. Returns whether the level goes on. */
  playOne(): Promise<boolean> {
    // A failed move is repeated, so the level is read inside the callback, again for each attempt.
    return moveOnce(this.page, savedKey, async () => this.placeNext(await this.look()));
  }

  /** Puts the first piece in the tray where it belongs, or at another place. */
  async placeNext(engine: CasualGameEngine, hasPropRow = true, place?: BoardPosition): Promise<void> {
    const piece = engine.pieces.find(({ place }) => !place);
    if (!piece) return;
    const layout = this.measure(engine, hasPropRow);
    const slots = new TraySlots(engine, layout, { start() {}, invalidate() {} });
    const target = rectOnBoard(layout, piece.shape, place ?? piece.target);
    const { x, y } = centreOf(target);
    // The piece floats above the finger, so the finger has to end that much below the centre of
    // the target.
    const finger = { x, y: y + slots.liftAbove({ x, y }, target.height) };
    await drag(this.page, this.pointer, centreOf(slots.slotOf(piece)), finger);
  }

  /** Plays a level to its end. */
  async solve(): Promise<void> {
    // The body is empty because the condition makes the move. It ends when the saved level is
    // gone.
    while (await this.playOne());
  }

  async press(button: "restart" | "hint"): Promise<void> {
    const { x, y } = await this.placeOf(button);
    await this.page.mouse.click(x, y);
  }

  async placeOf(button: "restart" | "hint"): Promise<Point> {
    const { propRow, cellWidth } = this.measure(await this.look());
    if (!propRow) throw new Error("The level has no buttons");
    // The two buttons mirror each other. With a width of 400, cells of 40 and a row 60 high, x is
    // 40 + 27 = 67 for restart and 400 - 67 = 333 for the hint.
    const x = cellWidth + 0.45 * propRow.height;
    return { x: button === "restart" ? x : this.size.width - x, y: centreOf(propRow).y };
  }

  private measure(engine: CasualGameEngine, hasPropRow = true) {
    return measureCasualLayout(engine.board.rows, this.size, {
      insets: { top: 0, bottom: 0 },
      hasPropRow,
    });
  }

  private savedText(): Promise<string | null> {
    return this.page.evaluate((key) => localStorage.getItem(key), savedKey);
  }
}
