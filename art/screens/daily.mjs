const today = { path: "/" };
const configured = (values) => ({
  remote_config_local_cache: Object.fromEntries(
    Object.entries(values).map(([key, value]) => [
      key,
      typeof value === "string" ? value : JSON.stringify(value),
    ]),
  ),
});

/** Every piece contains items to collect, and every tray has two bars of five cells and a single cell. */
const generous = {
  ...today,
  chance: 0.95,
  cache: configured({ game_challenge_config: { candidates: [1] } }),
};
/** Every tray has two of the largest pieces, four of which fill the board, and a single cell. */
const hard = {
  ...today,
  chance: 0.95,
  cache: configured({
    diff_level_config: { big: { "111|111|111": 1 } },
    daily_diff_curve_config: { configs: { 0: "big" } },
    game_max_big_candidate: "3",
  }),
};

const open = (phone) => phone.press(".challenge-card-play", 0);

/** The goal is shown only for a moment. */
async function begin(phone) {
  await open(phone);
  await phone.see(".daily-begin", 400);
}

export async function waitUntilReady(phone) {
  await begin(phone);
  await phone.wait(2500);
}

/**
 * Each move takes a piece from the tray to a cell.
 * @type {[slot: 0 | 1 | 2, rows: number, cols: number, row: number, col: number][]}
 */
export const winningMoves = [
  [0, 1, 5, 0, 0],
  [1, 1, 5, 0, 5],
  [2, 1, 1, 5, 0],
  [0, 1, 5, 1, 0],
  [1, 1, 5, 1, 5],
];

async function makeMoves(phone, moves) {
  await waitUntilReady(phone);
  for (const [slot, rows, cols, row, col] of moves) {
    await phone.dragToBoard(phone.layout.slots[slot], { rows, cols }, { row, col });
  }
}

async function win(phone) {
  await makeMoves(phone, winningMoves);
  await phone.see(".challenge-result");
  await phone.wait(1500);
}

async function lose(phone) {
  await makeMoves(phone, [
    [0, 3, 3, 2, 2],
    [1, 3, 3, 2, 7],
    [2, 1, 1, 0, 0],
    [0, 3, 3, 6, 2],
    [1, 3, 3, 6, 7],
    [2, 1, 1, 0, 1],
    [2, 1, 1, 0, 2],
  ]);
  await phone.see(".revive");
}

export const daily = {
  "daily-lesson": {
    ...today,
    texts: { daily_user_guide: null },
    async play(phone) {
      await open(phone);
      await phone.see(".daily-lesson");
    },
  },
  "daily-begin": { ...today, play: begin },
  daily: { ...today, play: waitUntilReady },
  "daily-revive": { ...hard, play: lose },
  "daily-lost": {
    ...hard,
    async play(phone) {
      await lose(phone);
      await phone.press(".revive .dialog-close-place");
      await phone.see(".challenge-result");
      await phone.wait(1500);
    },
  },
  "daily-won": { ...generous, play: win },
  "month-picture": {
    ...generous,
    // The tenth day of the month earns one.
    cache: { ...generous.cache, challenge_calendar_event: [1, 2, 3, 4, 5, 6, 7, 8, 9].map(wonDay) },
    async play(phone) {
      await win(phone);
      await phone.press(".challenge-result-other");
      await phone.see(".challenge-reward");
    },
  },
};

function wonDay(date) {
  return { date: `2027-01-0${date}`, list: ["daily_challenge"] };
}
