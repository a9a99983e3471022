/*
 * Plays short games on a real `GameEngine` with a real dealer, and checks scores, payments, the
 * holder slot, loading and the end of a game. `play` builds the engine from a `Scene`, starts it,
 * and separates what the host heard while loading from what it hears later. The purse is
 * observable, because the engine settles the game again by itself when a change of coins or props
 * alters what the player can afford. Several tests depend on the order of the recorded events, so
 * host calls can't be reordered in the engine without changing them.
 */
import { observable, runInAction } from "mobx";
import { expect, test } from "vitest";
import { boardOf } from "../../../tests/support/board-of";
import { seededRandom } from "../../base/random";
import { parseConfig } from "../../config/config-record";
import { GamePropertyConfig } from "../../config/records/game-property-config";
import { GameRoundConfig, getProgress } from "../../config/records/game-round-config";
import { endlessDefaultCurve } from "../difficulty/difficult-curves";
import { DynamicDifficultyConfig } from "../difficulty/dynamic-difficulty-config";
import { type BoardCells, emptyBoard } from "../rules/board-cells";
import { canMatch } from "../rules/board-helper";
import { Dealer } from "../rules/dealer";
import { emptyGame, type GameData } from "../rules/game-data";
import { MatchedData } from "../rules/matched-data";
import { reviveArea } from "../rules/revive-area";
import { GameEngine } from "./game-engine";
import type { GameHost } from "./game-host";
import type { HolderStatus } from "./holder-rules";
import type { TrayPiece } from "./tray-piece";

interface Scene {
  board?: BoardCells;
  /**
   * Up to three tray pieces, then the holder slot. A leading 0 marks a used piece or an empty
   * slot, and the part after the dash is the shape: cells between commas, rows between bars. With
   * an empty list, the engine deals a tray while loading.
   */
  tray?: readonly string[];
  score?: number;
  coins?: number;
  rotateProps?: number;
  refreshProps?: number;
  /**
   * With "pay", parking costs 10 coins, and the slot counts as locked while the balance is lower.
   */
  holder?: HolderStatus;
  isWon?: () => boolean;
}

/** A game in progress, with everything that its host is told. */
function play({
  board = emptyBoard,
  tray = [],
  score = 0,
  coins = 0,
  rotateProps = 0,
  refreshProps = 0,
  holder = "free",
  isWon,
}: Scene) {
  // Events in the order in which the host gets them. Only the callbacks defined below leave a
  // trace, so turning a piece or settling the game adds nothing here.
  const heard: string[] = [];
  const logged: (() => string)[] = [];
  const host: GameHost = {
    didPay: (use, price) => heard.push(`pay ${use} ${price}`),
    didDrop: ({ points }) => heard.push(`drop ${points}`),
    didWipe: ({ lineCount }, combo) => heard.push(`wipe ${lineCount} x${combo}`),
    didCompleteRound: (round) => heard.push(`round ${round}`),
    didRefill: () => heard.push("refill"),
    didEnd: (outcome) => heard.push(outcome),
  };
  // `buy` contains no await, so the balance has already changed when the call returns, and a test
  // can check the result without waiting.
  const purse = {
    coins: observable({ balance: coins, buy: async (amount: number) => pay(amount) }),
    props: observable({ rotate: rotateProps, refresh: refreshProps }),
  };
  const pay = (amount: number) =>
    runInAction(() => {
      purse.coins.balance -= amount;
      return true;
    });
  const prices = parseConfig(
    GamePropertyConfig.schema,
    '{"rotate_price":[10,20,30],"refresh_price":[60,90]}',
  );
  const settings = {
    curveBy: "round" as const,
    curve: endlessDefaultCurve,
    dynamicDifficulty: DynamicDifficultyConfig.fallback,
    maxBigCandidate: 1,
  };
  const engine = new GameEngine(host, {
    dealer: new Dealer(settings, seededRandom(1)),
    purse,
    tuning: {
      getProgress: (points) => getProgress(GameRoundConfig.fallback, points),
      prices: () => prices,
      nextStyle: () => 2,
      isWon,
    },
    holder: {
      price: 10,
      // The status is computed from the balance at each call, which lets the engine's reaction
      // notice when the slot becomes unaffordable.
      status: () => (holder === "pay" && purse.coins.balance < 10 ? "lock" : holder),
      // The result is what the host is told, so it hears a price of 0 even when 10 coins are
      // taken.
      onMoveIn: () => {
        if (holder === "pay") pay(10);
        return 0;
      },
    },
    reportError: (error) => heard.push(`error ${error}`),
    loggerFile: { log: (describe) => logged.push(describe) },
  });
  const game: GameData = { ...emptyGame, currentBoardData: board, currentCandidateList: tray, score };
  engine.start(game);
  // Emptying the array in place keeps it the one that the host writes to. Assigning a new array
  // would lose all later events.
  const loading = heard.splice(0);
  const drop = (slot: number, row: number, col: number) => {
    // The piece is looked up at each drop, because a refill replaces the tray's objects. Slot 3 is
    // the holder slot.
    const piece = engine.pieces[slot] as TrayPiece;
    return engine.drop(
      piece,
      new MatchedData(piece.shape, row, col, canMatch(engine.board, piece.shape, { row, col })),
    );
  };
  return { engine, loading, heard, logged, purse, drop };
}

test("a drop scores its cells, a wipe its lines times the combo, and both are multiplied by the round before the gain", () => {
  const { engine, heard, drop } = play({
    board: boardOf("#########.", "#########."),
    tray: ["1-1", "1-1", "1-1,1|1,1", "0-1"],
    score: 195,
  });
  // Four cells at multiple 1 give 4 points: 195 + 4 = 199.
  drop(2, 5, 5);
  expect(engine.score).toBe(199);
  // Filling the row earns 10 for the line, with nothing extra for the cell placed. The multiple is
  // still 1 when the gain is computed, and only the new score of 209 raises it to 2.
  drop(0, 0, 9);
  expect(engine.score).toBe(209);
  expect(engine.scoreMultiple).toBe(2);
  // A second wipe in a row: 10 for the line, times combo 2, times multiple 2, is 40. It also uses
  // up the tray, hence the refill at the end.
  drop(1, 1, 9);
  expect(engine.score).toBe(249);
  expect(heard).toEqual(["drop 4", "drop 10", "wipe 1 x1", "round 1", "drop 40", "wipe 1 x2", "refill"]);
});

test("a rotation is paid when its piece is placed, and only if the piece isn't as it was dealt", () => {
  const tray = ["1-1,1|1,0", "1-1,1|1,0", "1-1", "0-1"];
  const { engine, heard, purse, drop } = play({ tray, coins: 35 });
  runInAction(() => {
    engine.wantsRotate = true;
  });
  const [first, second] = engine.tray as [TrayPiece, TrayPiece];

  engine.turn(first);
  engine.turn(second);
  // Turning the second piece turned the first one back.
  expect([first.isTurned, second.isTurned]).toEqual([false, true]);

  // With the first turn, these make four quarter turns. The piece is as it was dealt again, so
  // placing it is free.
  for (let tap = 0; tap < 3; tap++) engine.turn(second);
  drop(1, 0, 0);
  expect(purse.coins.balance).toBe(35);

  engine.turn(first);
  drop(0, 5, 5);
  expect(purse.coins.balance).toBe(25);
  expect(heard).toEqual(["drop 3", "pay rotate 10", "drop 3"]);
});

test("a piece keeps its rotation in the holder slot, and the rotation is paid when the piece comes out", () => {
  const { engine, heard, purse, drop } = play({ tray: ["1-1,1|1,0", "1-1", "1-1", "0-1"], coins: 10 });
  runInAction(() => {
    engine.wantsRotate = true;
  });
  engine.turn(engine.tray[0] as TrayPiece);
  engine.park(engine.tray[0] as TrayPiece);
  // Parking marks the piece in the tray as used and puts a new object in slot 3. That object
  // remembers the shape as dealt, otherwise the rotation would be forgotten and never paid.
  expect(engine.pieces.map(({ used }) => used)).toEqual([true, false, false, false]);
  expect(engine.held?.shape.toSimpleString()).toBe("1,1|0,1");
  drop(3, 0, 0);
  expect(heard).toEqual(["pay holder 0", "pay rotate 10", "drop 3"]);
  expect([engine.held?.used, purse.coins.balance]).toEqual([true, 0]);
});

test("a refresh uses a prop first, then coins at rising prices, and leaves the holder slot alone", () => {
  const { engine, heard, purse } = play({ tray: ["1-1", "1-1", "0-1", "1-1,1"], coins: 90, refreshProps: 1 });
  // The prop makes the first refresh free, but it still counts as a use. The second one therefore
  // costs the second price, 90, and not 60.
  for (const paid of [0, 90]) {
    const before = engine.tray;
    engine.useRefreshProperty();
    expect(heard.splice(0)).toEqual([`pay refresh ${paid}`, "refill"]);
    // All three pieces have to be new objects, even those that were still unused.
    expect(engine.tray.some((piece) => piece.used || before.includes(piece))).toBe(false);
  }
  expect(`${engine.held}`).toBe("1-1,1");
  expect([purse.props.refresh, purse.coins.balance, engine.canPayRefresh]).toEqual([0, 0, false]);
});

test("changing the skin leaves a rotated piece as it is, and the rotation still has to be paid", () => {
  const { engine, heard, drop } = play({ tray: ["1-1,1|1,0", "1-1", "1-1", "0-1"], rotateProps: 1 });
  runInAction(() => {
    engine.wantsRotate = true;
  });
  engine.turn(engine.tray[0] as TrayPiece);
  engine.restyle();
  expect(engine.tray[0]?.shape.toSimpleString()).toBe("1,1|0,1");
  drop(0, 0, 0);
  expect(heard).toEqual(["pay rotate 0", "drop 3"]);
});

test("pieces turn back when the player can't pay for the next rotation any more", () => {
  const { engine, purse } = play({ tray: ["1-1,1|1,0", "1-1", "1-1", "0-1"], coins: 10 });
  runInAction(() => {
    engine.wantsRotate = true;
  });
  engine.turn(engine.tray[0] as TrayPiece);
  // The next rotation costs 10, so 9 coins switch `rotateMode` off. The engine's reaction then
  // settles the game, which turns the piece back without any call from here.
  runInAction(() => {
    purse.coins.balance = 9;
  });
  expect([engine.rotateMode, engine.tray[0]?.isTurned]).toEqual([false, false]);
});

test("a piece that can't be rotated any more is checked as it was dealt before the game ends", () => {
  // The first two rows are empty only at the left, which leaves room for the upright pair. As
  // drawn, no row has two gaps side by side.
  const upright = boardOf(
    ...Array.from({ length: 10 }, (_, row) => (row < 2 ? ".#########" : "#".repeat(9))),
  );
  const { engine, purse } = play({
    board: upright,
    tray: ["1-1|1", "0-1", "0-1", "0-1"],
    coins: 15,
    holder: "pay",
  });
  runInAction(() => {
    engine.wantsRotate = true;
  });
  engine.turn(engine.tray[0] as TrayPiece);
  // Parking takes 10 of the 15 coins, and the remaining 5 can't pay for a rotation. `settle` has
  // to turn the pieces back before it checks which ones fit, or the parked pair would be judged in
  // its turned position.
  engine.park(engine.tray[0] as TrayPiece);
  expect(purse.coins.balance).toBe(5);
  expect([engine.held?.isTurned, engine.held?.disabled, engine.isOver]).toEqual([false, false, false]);
});

test("a game that continued only because the player could pay for the holder slot ends when the coins are spent", () => {
  const { engine, purse, heard } = play({
    board: columns,
    tray: [bar, "0-1", "0-1", "0-1"],
    coins: 15,
    holder: "pay",
  });
  expect(engine.isOver).toBe(false);
  // The 5 coins left lock the holder slot, the last way out for the bar. The reaction notices the
  // new status and ends the game.
  purse.coins.buy(10);
  expect([engine.outcome, heard]).toEqual(["lost", ["lost"]]);
});

test("a game is won when its tuning says so, even if nothing fits any more", () => {
  // This isn't observable, so the engine sees the change only when it settles after the next drop.
  const target = { isReached: false };
  const { engine, heard, drop } = play({
    tray: ["1-1", "1-1", "0-1", "0-1"],
    isWon: () => target.isReached,
  });
  drop(0, 0, 0);
  target.isReached = true;
  // This drop uses the last piece. A won game gets no refill, and the win is decided before the
  // check for a stuck game, which would count a tray without pieces as lost.
  drop(1, 5, 5);
  expect([engine.outcome, heard.at(-1)]).toEqual(["won", "won"]);
  engine.clearBoard();
  expect(engine.board.some((cell) => cell.isFilled)).toBe(false);
});

test("a revive clears the middle of the board, and the game continues", () => {
  const { engine, heard } = play({ board: columns, tray: [bar, "0-1", "0-1", bar] });
  // The game was lost while loading, since the bar fits nowhere and the holder slot is taken. That
  // event is in `loading`, not here.
  expect(heard).toEqual([]);
  expect(engine.outcome).toBe("lost");
  engine.reborn();
  expect(reviveArea.every((index) => !engine.board[index]?.isFilled)).toBe(true);
  // The game can only go on because a bar now fits: the holder slot is still taken, and rotation
  // is off.
  expect(engine.outcome).toBeUndefined();
});

/** Only single cells and vertical pairs fit. */
const columns = boardOf(...Array.from({ length: 10 }, (_, row) => (row < 2 ? ".#.#.#.#.#" : "#.#.#.#.#.")));
/**
 * Lying flat, it fits nowhere on `columns`, as no row has two empty cells side by side. Turned
 * upright, it fits into the gaps that run from row 2 to row 9.
 */
const bar = "1-1,1,1";

// A free holder slot saves the game only if a single piece is left. `short` is expected when a
// rotation would have helped but can't be paid, which also requires that rotation is turned on.
test.each([
  { name: "a game with a fitting piece continues", tray: [bar, bar, "1-1", "0-1"], isOver: false },
  { name: "two stuck pieces end the game", tray: [bar, bar, "0-1", "0-1"], isOver: true },
  { name: "the last stuck piece can be parked", tray: [bar, "0-1", "0-1", "0-1"], isOver: false },
  {
    name: "it can't be parked in a locked slot",
    tray: [bar, "0-1", "0-1", "0-1"],
    holder: "lock" as const,
    isOver: true,
  },
  { name: "it can't be parked if the slot is taken", tray: [bar, "0-1", "0-1", bar], isOver: true },
  {
    name: "a helpful rotation keeps the game going",
    tray: [bar, bar, "0-1", "0-1"],
    turns: true,
    coins: 10,
    isOver: false,
  },
  {
    name: "a rotation that can't be paid ends the game",
    tray: [bar, bar, "0-1", "0-1"],
    turns: true,
    isOver: true,
    short: true,
  },
])("game over: $name", ({ turns = false, short = false, isOver, ...scene }) => {
  const { engine } = play({ board: columns, ...scene });
  runInAction(() => {
    engine.wantsRotate = turns;
  });
  // `play` has already settled the game with rotation off, and the reaction ignores a game that is
  // over. Only a new start judges the scene with the wanted setting.
  engine.start({ ...emptyGame, currentBoardData: columns, currentCandidateList: scene.tray });
  expect([engine.isOver, engine.shortOfRotate]).toEqual([isOver, short]);
});

test("full lines of a loaded board are wiped without points, but reported", () => {
  const { engine, loading } = play({ board: boardOf("##########", "#"), score: 50 });
  expect(engine.board.filter((cell) => cell.isFilled)).toHaveLength(1);
  expect(engine.score).toBe(50);
  // The combo is 0 because no drop caused this wipe. It comes before the refill, so the new tray
  // is dealt for the board that remains.
  expect(loading).toEqual(["wipe 1 x0", "refill"]);
});

// One unreadable piece discards the whole tray, including the holder slot. A tray that is merely
// used up keeps its held piece when it is dealt again.
test.each([
  ["a used tray is dealt again", ["0-1", "0-1", "0-1", "1-1,1"], ["refill"], true],
  ["a tray without a holder slot gets an empty one", ["1-1", "0-1", "0-1"], [], false],
  ["an unreadable tray is dealt again", ["1-1", "1-what", "0-1", "0-1"], ["error", "refill"], false],
  ["a tray of five is dealt again", ["1-1", "0-1", "0-1", "0-1", "1-1"], ["error", "refill"], false],
])("loading: %s", (_, tray, heard, holds) => {
  const { engine, loading } = play({ tray });
  // Only the first word is compared, which leaves out the text of the error.
  expect(loading.map((event) => event.split(" ")[0])).toEqual(heard);
  expect(engine.pieces).toHaveLength(4);
  expect(engine.held?.used).toBe(!holds);
});

test("the log describes each move's state at that time, although the text is built later", () => {
  // Nine rows have their gap on the diagonal, so the only room for a flat pair is at the end of
  // the last row.
  const { logged, drop } = play({
    board: boardOf(
      ...Array.from({ length: 9 }, (_, row) => `${"#".repeat(row)}.${"#".repeat(9 - row)}`),
      "#######...",
    ),
    tray: ["1-1,1", "1-1,1", "0-1", "0-1"],
    holder: "lock",
  });
  drop(0, 9, 7);
  // Both texts are built after the drop. The first one must still show positions 97 and 98 (row 9,
  // columns 7 and 8), although the board has changed since.
  const texts = logged.map((describe) => describe().split("\n"));
  expect(texts.map(([candidates, , flags]) => [candidates, flags])).toEqual([
    [
      "checkAvailBlocks candidate:1,1 1,1 1 1",
      "checkAvailBlocks hideList:false,false,true,true disableList:false,false,false,false  matched:[97,98],[97,98],[],[]",
    ],
    [
      "gameOver candidate:1,1 1,1 1 1",
      "gameOver hideList:true,false,true,true disableList:false,true,false,false  matched:[],[],[],[]",
    ],
  ]);
  // Diagonal gaps are 11 cells apart, so ten filled cells lie between two zeros. After the drop,
  // the last row has nine filled cells and one gap.
  expect(texts[1]?.[1]).toMatch(/^gameOver board:0(\|1){10}\|0(\|1){10}\|0.*(\|1){9}\|0$/);
});
