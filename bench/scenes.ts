import { daily, winningMoves } from "../art/screens/daily.mjs";
import { endless } from "../art/screens/endless.mjs";
import { event } from "../art/screens/event.mjs";
import { jigsawScreens } from "../art/screens/jigsaw.mjs";
import { centreOf } from "../src/canvas/geometry";
import { waitForGame } from "../tests/browser/hand";
import type { Figures } from "./figures";
import type { Phone, Screen } from "./phone";

interface Scene {
  readonly screen: Screen;
  /** The scene opens the game itself, in a browser that has just started. */
  readonly isFresh?: boolean;
  play(phone: Phone, figures: Figures): Promise<void>;
}

/** Goals in milliseconds: for opening a page, for actions in a game, and for the first moves of a player in a hurry. */
const page = 50;
const game = 16;
const hasty = 33;

/** The first piece fills the gap in the last rows. */
const fill = ({ hand }: Phone) =>
  hand.dragToBoard(centreOf(hand.slots[0]), { rows: 3, cols: 1 }, { row: 7, col: 0 });

const eventLevel = (name: string, screen: Screen): Scene => ({
  screen,
  async play(phone, figures) {
    await figures.ofTap(`${name} open`, ".activity-play", page);
    await waitForGame(phone.page);
    // The level's goal is shown first.
    await phone.rest(3000);
    await figures.ofGame(name, async () => {
      for (let move = 0; move < 12 && (await phone.event.playOne()); move++) await phone.rest(500);
    });
  },
});

/** The scenes besides a normal endless game, by the words that choose them. */
export const scenes: Record<string, Scene> = {
  "start drag": {
    screen: {},
    isFresh: true,
    play: (phone, figures) =>
      figures.ofStart("first drag", game, () => {
        const [slot] = phone.hand.slots;
        return phone.carry(centreOf(slot), centreOf(phone.hand.layout.boardRect), 4000);
      }),
  },
  "start drops": {
    screen: {},
    isFresh: true,
    play: (phone, figures) =>
      figures.ofStart("first three drops", hasty, async () => {
        for (let drop = 0; drop < 3; drop++) await phone.hand.playOne();
        await phone.rest(500);
      }),
  },
  "jigsaw squares": {
    screen: jigsawScreens["jigsaw-reward"],
    async play(phone, figures) {
      await figures.ofGame("jigsaw, squares", () => phone.jigsaw.solve());
      await figures.ofTap("jigsaw, squares, next level", ".level-finished-continue", game);
    },
  },
  "jigsaw pictures": {
    screen: jigsawScreens.jigsaw,
    play: (phone, figures) => figures.ofGame("jigsaw, pictures", () => phone.jigsaw.solve()),
  },
  "jigsaw pack": {
    screen: { ...jigsawScreens["jigsaw-no-network"], path: "/" },
    async play(phone, figures) {
      const card = await phone.find(".home-box-purple");
      await phone.connect(50);
      await figures.ofWait("jigsaw, level 61 opens at 50 KB/s", 10, async () => {
        await phone.tap(card);
        await phone.page.locator(".casual-bar").waitFor();
        await waitForGame(phone.page);
      });
    },
  },
  "daily challenge": {
    screen: daily["daily-won"],
    async play(phone, figures) {
      await phone.press(".challenge-card-play");
      await waitForGame(phone.page);
      await phone.rest(3000);
      const { hand } = phone;
      await figures.ofGame("daily challenge", async () => {
        for (const [slot, rows, cols, row, col] of winningMoves) {
          await hand.dragToBoard(centreOf(hand.slots[slot]), { rows, cols }, { row, col });
          await phone.rest(900);
        }
      });
      await figures.ofTap("daily challenge, reward", ".challenge-result-other", game);
    },
  },
  "event points": eventLevel("event, points", event["event-points"]),
  "event flowers": eventLevel("event, flowers", event["event-flowers"]),
  "best of the week": {
    screen: endless.best,
    play: (phone, figures) => figures.ofGame("best of the week", () => fill(phone)),
  },
  "best of all": {
    screen: { game: "bestEver" },
    play: (phone, figures) => figures.ofGame("best of all", () => fill(phone)),
  },
  "record ranking climb": {
    screen: endless["over-climb"],
    async play(phone, figures) {
      await figures.ofGame("last move", () => phone.hand.playOne());
      await figures.ofTap("record's climb", ".revive .dialog-close-place", page);
      await figures.ofTap("result with confetti", ".climb-continue", game);
      await figures.ofTap("next game", ".game-over-again", game);
    },
  },
  "ranking leaderboard": {
    screen: { path: "/" },
    async play(phone, figures) {
      await figures.ofTap("leaderboard, first", ".main-tab:nth-child(3)", page);
      await phone.press(".main-tab:nth-child(2)");
      await figures.ofTap("leaderboard, later", ".main-tab:nth-child(3)", page);
    },
  },
};
