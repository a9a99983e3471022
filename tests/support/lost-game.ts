import { emptyGame, type GameData } from "../../src/puzzle/rules/game-data";
import { boardOf } from "./board-of";

/** No piece fits any more, so the game ends as soon as it is opened. */
export const lostGame: GameData = {
  ...emptyGame,
  score: 300,
  currentBoardData: boardOf(...Array(5).fill("#.#.#.#.#..#.#.#.#.#")),
  currentCandidateList: Array(4).fill("1-1,1|1,1"),
};
