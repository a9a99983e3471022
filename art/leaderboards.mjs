import { now } from "./stored.mjs";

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

/** The best of one board, among whom there is room for the player. */
const listOf = (boardId) =>
  players.map(([name, cc, avatar], index) => ({
    boardId,
    uid: `p${index}`,
    rank: index + 1,
    score: 48_210 - 3_905 * index,
    info: JSON.stringify({
      name,
      cc,
      avt: `avatar_${avatar}.webp`,
      lInfo: { level: 24.5 - 1.7 * index, cups: 9000 - 700 * index },
    }),
  }));

const answers = {
  "/auth/api/v1/tokens/provider/secret": () => ({ uid: "me", token: "t", createdAtTimestamp: now }),
  "/leaderboard/api/v1/count": (boards) => boards.map((board) => [board, 12]),
  "/leaderboard/api/v1/list/by-rank": (boards) => boards.map((board) => [board, listOf(board)]),
};

/** Plays the server of accounts and leaderboards for all pages of a browser. */
export const serveLeaderboards = (context) =>
  context.route(/\/api\/v1\//, (route) => {
    const { pathname, searchParams } = new URL(route.request().url());
    const answer = answers[pathname]?.(searchParams.getAll("boardList")) ?? {};
    return route.fulfill({ json: { data: Array.isArray(answer) ? Object.fromEntries(answer) : answer } });
  });
