/** The time on every phone: a Thursday in the middle of a month. */
export const now = new Date(2027, 0, 14, 18, 30).getTime();
const day = 24 * 60 * 60_000;

/** Each digit is a block style, counted from 1. */
const BOARD = [
  "1.........",
  "11...22...",
  "1....2....",
  "..........",
  "333.......",
  "3..55..44.",
  "...55...44",
  ".663455211",
  ".555661144",
  ".113333455",
];
const TRAY = ["4|4|4", "11|1.", ".6.|666"];
/** No three cells in a row are free. */
const STUCK = Array.from({ length: 10 }, (_, row) =>
  Array.from({ length: 10 }, (_, col) => ((row + col) % 3 ? ((row * 7 + col * 3) % 6) + 1 : ".")).join(""),
);

/** All colours, and a line that the next piece completes. */
const LIVELY_BOARD = [
  "..........",
  ".....3....",
  "....33....",
  "....3..11.",
  "........1.",
  "22....4.1.",
  ".2...444..",
  ".2.66.3322",
  ".446655332",
  ".44.1155.2",
];

const withRows = (board, rows) => [...board.slice(0, -rows.length), ...rows];

const games = {
  running: { board: BOARD, tray: TRAY, score: 520, coins: 1280 },
  /** The longest pieces and the largest one. */
  sizes: {
    board: BOARD,
    tray: ["44444", "1|1|1|1|1", "222|222|222"],
    held: "33333",
    score: 123_450,
    coins: 1280,
  },
  /** The first piece fills one line, or four. */
  oneLine: {
    board: withRows(BOARD, ["..3455...1", ".5566.1144", ".113333455"]),
    tray: TRAY,
    score: 520,
    coins: 1280,
  },
  fourLines: {
    board: withRows(BOARD, [".441136655", ".663455211", ".555661144", ".113333455"]),
    tray: ["4|4|4|4", "11|1.", ".6.|666"],
    score: 830,
    coins: 1280,
  },
  /** The next wipe completes the round. */
  roundEnd: { board: BOARD, tray: TRAY, score: 790, coins: 1280 },
  /** The next wipe beats the week's best. */
  best: { board: BOARD, tray: TRAY, score: 1190, coins: 1280 },
  /** The next wipe beats them all. */
  bestEver: { board: BOARD, tray: TRAY, score: 12470, coins: 1280 },
  /** Only the first piece fits. */
  lastMove: { board: STUCK, tray: ["4", "444", "444"], held: "33", score: 2480, coins: 0 },
  /** The same with an all-time best. */
  lastMoveBest: { board: STUCK, tray: ["4", "444", "444"], held: "33", score: 12_479, coins: 0 },
  lost: { board: STUCK, tray: TRAY, held: "33", score: 4650, coins: 0 },
  lively: {
    board: LIVELY_BOARD,
    tray: ["5|5|5", "666", "22|2."],
    held: "33|33",
    score: 2480,
    coins: 350,
  },
  /** A new player's game. */
  first: { coins: 0 },
};

const cell = (style) => (style === "." ? "0" : `1:0:${style - 1}`);
const piece = (shape) => `1-${shape.replace(/[.\d](?=[.\d])/g, "$&,").replace(/[.\d]/g, cell)}`;

/** The calendar of the daily challenge, won this many days ago. */
const wonDays = (daysAgo) =>
  daysAgo.map((ago) => ({
    milliseconds: null,
    date: new Date(now - ago * day).toLocaleDateString("sv"),
    list: ["daily_challenge"],
  }));

/** What a player of some weeks has stored besides the game. */
const known = {
  not_first_play: true,
  pref_accepted_privacy: true,
  firstInstallTime: now - 20 * day,
  // The daily reward and the question for a rating would cover home.
  signin_continues_days: 2,
  signin_last_time: now,
  rating_last_pop_at: now,
  daily_user_guide: false,
  task_first_complete_guide: false,
  game_over_count: 12,
  activity_first_show_at: Math.trunc(now / 1000),
  activity_level_index: `41/5/${Math.trunc(now / 1000)}`,
  current_casual_game_index_local_v4: 16,
  casual_game_max_index_local_v4: 16,
};

/**
 * What a phone has stored before the game starts, as entries of the browser's `localStorage`. A screen can add
 * preferences in `texts` and values of the local cache in `cache`; null removes a value.
 */
export function storedFor(skin, { game = "running", texts = {}, cache = {} }) {
  const { board, tray, held, score = 0, coins } = games[game];
  const best = (value) => ({ startTime: new Date(now).toLocaleDateString("sv"), score: board ? value : 0 });
  const cells = board?.join("").split("").map(cell);
  const entries = {
    ...(board && known),
    current_theme: skin,
    local_cache: {
      config_coin_balance: coins,
      config_property_rotate: coins ? 3 : 0,
      challenge_calendar_event: board ? wonDays([1, 2, 3, 5, 6, 9, 16, 17, 20]) : [],
      ...cache,
    },
    local_firestore_user_v1: {
      user_name: "Ada",
      user_icon: board ? "avatar_20.webp" : "",
      level_info: { cups: 340 },
      history: { week: best(1200), month: best(3650), highest: best(12480) },
    },
    current_game_v1: board && {
      id: "1",
      difficulty: 1,
      baseBoardData: cells.map(() => "0"),
      currentBoardData: cells,
      currentCandidateList: [...tray.map(piece), held ? piece(held) : "0-0"],
      score,
      step: 40,
    },
    ...texts,
  };
  return Object.entries(entries)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([key, value]) => [
      `CapacitorStorage.${key}`,
      typeof value === "string" ? value : JSON.stringify(value),
    ]);
}
