import { readFileSync } from "node:fs";
import type { Page } from "playwright-core";
import { parse } from "valibot";
import { chooseMove } from "../../simulation/simple-player";
import type { Size } from "../../src/canvas/geometry";
import { CasualGameEngine } from "../../src/jigsaw/engine/casual-game-engine";
import { levelById } from "../../src/jigsaw/rules/casual-levels";
import { levelConfig } from "../../src/jigsaw/rules/level-config";
import { TrayPiece } from "../../src/puzzle/engine/tray-piece";
import { BlockData } from "../../src/puzzle/rules/block-data";
import { Hand, moveOnce, type Pointer, waitForGame } from "./hand";
import { JigsawHand } from "./jigsaw-hand";

const savedKey = "CapacitorStorage.current_activity_game";

const pictures: { id: number }[] = JSON.parse(
  readFileSync("public/assets/levels/block_jigsaw_configs.json", "utf8"),
);

/** Plays the levels of an activity: reads the saved game, and makes moves like a finger. */
export class ActivityHand {
  private readonly hand: Hand;
  private readonly jigsawHand: JigsawHand;

  constructor(
    private readonly page: Page,
    size: Size,
    pointer: Pointer = page.mouse,
  ) {
    this.hand = new Hand(page, size, pointer, false);
    this.jigsawHand = new JigsawHand(page, size, pointer);
  }

  /** Waits until a new level can be played. Moves that its goal still covers are repeated. */
  async waitUntilReady(): Promise<void> {
    await this.page.waitForFunction((key) => localStorage.getItem(key), savedKey);
    await waitForGame(this.page);
  }

  /** Makes one good move. Returns whether the level goes on. */
  async playOne(): Promise<boolean> {
    const move = await this.findMove();
    return move !== undefined && moveOnce(this.page, savedKey, move);
  }

  /** Returns a good move, or `undefined` if there is none. */
  async findMove(): Promise<(() => Promise<void>) | undefined> {
    const text = await this.page.evaluate((key) => localStorage.getItem(key), savedKey);
    if (!text) return undefined;
    const { l_t, l_i, b_d, c_l } = JSON.parse(text);
    if (l_t === "jigsaw") return () => this.jigsawHand.placeNext(jigsawOf(l_i, c_l), false);
    const pieces: TrayPiece[] = c_l.map((piece: string, slot: number) => TrayPiece.fromString(slot, piece));
    const left = pieces.filter(({ used }) => !used);
    const move = chooseMove(b_d.map(BlockData.fromString), left, { attention: 1, random: () => 0 });
    return move && (() => this.hand.place(move.piece, move.placement));
  }

  async win(): Promise<void> {
    while (await this.playOne());
  }
}

/** The saved jigsaw level, with the targets of its pieces. */
function jigsawOf(id: string, pieces: readonly string[]): CasualGameEngine {
  const level = levelById(id, {
    configOf: (number) =>
      parse(
        levelConfig,
        pictures.find((picture) => picture.id === number),
      ),
    random: Math.random,
    reportError: (error) => {
      throw error;
    },
  });
  const engine = new CasualGameEngine({}, () => 0);
  engine.start(level);
  const targets = new Map(engine.pieces.map(({ number, target }) => [number, target]));
  engine.start({ ...level, currentCandidateList: pieces });
  for (const piece of engine.pieces) Object.assign(piece, { target: targets.get(piece.number) });
  return engine;
}
