/*
 * Answers a browser context's requests to paths with `/api/v1/` from made-up data. The path picks
 * the answer, the query names the boards, and `length` sets the number of entries for each board.
 */
import { now } from "./saved-states.mjs";

const players = [
  ["Marta", "es", 3],
  ["K3nji", "jp", 14],
  ["Björn Lindqvist", "se", 7],
  ["Queen of Blocks", "us", 19],
  ["علي", "eg", 1],
  ["Lu", "fr", 11],
  ["Мария", "bg", 16],
  ["Oma Gerda", "de", 5],
  ["Piotr", "pl", 9],
  ["Ana Beatriz Cavalcanti", "br", 13],
  ["Joe", "us", 0],
  ["Noor", "nl", 17],
];

/** The best players of a leaderboard, with scores that leave room for the player. */
const listOf = (boardId, length) =>
  Array.from({ length }, (_, index) => {
    // Names repeat when the list is longer than `players`, but `uid` stays distinct because it
    // comes from the index.
    const [name, cc, avatar] = players[index % players.length];
    // Spreads any length over the same range of scores: the last of 12 entries has 5255 points,
    // the last of 100 has 1819.
    const below = (index * players.length) / length;
    return {
      boardId,
      uid: `p${index}`,
      rank: index + 1,
      score: Math.round(48_210 - 3_905 * below),
      info: JSON.stringify({
        name,
        cc,
        avt: `avatar_${avatar}.webp`,
        lInfo: { level: 24.5 - 1.7 * below, cups: Math.round(9000 - 700 * below) },
      }),
    };
  });

const answers = {
  "/auth/api/v1/tokens/provider/secret": () => ({ uid: "me", token: "t", createdAtTimestamp: now }),
  "/leaderboard/api/v1/count": (boards, length) => boards.map((board) => [board, length]),
  "/leaderboard/api/v1/list/by-rank": (boards, length) =>
    boards.map((board) => [board, listOf(board, length)]),
};

/** Simulates the server of accounts and leaderboards for all pages of a browser context. */
export const serveLeaderboards = (context, length = players.length) =>
  context.route(/\/api\/v1\//, (route) => {
    const { pathname, searchParams } = new URL(route.request().url());
    // Other paths get an empty object. Lists of pairs become an object with the board as key.
    const answer = answers[pathname]?.(searchParams.getAll("boardList"), length) ?? {};
    return route.fulfill({ json: { data: Array.isArray(answer) ? Object.fromEntries(answer) : answer } });
  });
