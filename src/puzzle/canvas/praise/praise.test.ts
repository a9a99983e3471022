import { expect, test } from "vitest";
import { fakeCanvas } from "../../../../tests/support/fake-canvas";
import { holdFrames, passFrames } from "../../../../tests/support/frames";
import { ManualClock } from "../../../../tests/support/manual-clock";
import { phoneLayout } from "../../../../tests/support/phone-layout";
import type { Lottie } from "../../../canvas/lottie";
import type { Pictures } from "../../../canvas/pictures";
import { Stage } from "../../../canvas/stage";
import { colorful } from "../../../skins/themes/colorful";
import type { Drop } from "../../engine/game-host";
import { emptyBoard } from "../../rules/board-cells";
import { CandidateData } from "../../rules/candidate-data";
import { MatchedData } from "../../rules/matched-data";
import { WipedData } from "../../rules/wiped-data";
import type { Score } from "../bar/score-panel";
import type { Scene } from "../scene";
import { Praise } from "./praise";
import { RoundToast } from "./round-toast";

const dropped = (lines: number, combo: number, points: number): Drop => ({
  before: emptyBoard,
  matched: new MatchedData(CandidateData.fromString("1,1"), 4, 4, true),
  wiped: new WipedData(new Set(Array.from({ length: lines }, (_, row) => row)), new Set()),
  combo,
  points,
});

/** A running game that records what the player hears and feels. */
function play(screen: Partial<Scene["screen"]> = {}) {
  holdFrames();
  const noticed: string[] = [];
  const noting = () =>
    new Proxy({}, { get: (_, name) => (link?: number) => noticed.push(String(name) + (link ?? "")) });
  const missing = new Set<string>();
  const get = (path: string) => (missing.has(path) ? undefined : path);
  const stage = new Stage({ get } as unknown as Pictures);
  const engine = { isOver: false, round: 2, scoreMultiple: 2 };
  const clock = new ManualClock();
  const hand = { isAiming: false };
  const animations = {
    preCacheList: async () => {},
    get: (path: string) =>
      ({ draw: (canvas: CanvasRenderingContext2D) => canvas.fillText(path, 0, 0) }) as unknown as Lottie,
  };
  const mark = { look: { fontSize: 16 }, render() {} };
  const panel = { mark, markCentre: () => ({ x: 0, y: 0 }) } as unknown as Score;
  const scene = {
    engine,
    stage,
    layout: phoneLayout,
    theme: colorful,
    sounds: noting(),
    vibration: noting(),
    screen,
    events: { onMultiLineWipe: (lines: number) => noticed.push(`${lines} lines`) },
  } as unknown as Scene;
  const praise = new Praise(scene, { animations, clock }, () => hand.isAiming);

  return {
    praise,
    missing,
    showRound: () => praise.toasts.show(new RoundToast(scene, panel)),
    engine,
    clock,
    noticed,
    hand,
    stage,
    wind(seconds: number) {
      for (let past = 0; past < Math.round(seconds * 100); past++) {
        passFrames(1);
        stage.update(0.01);
      }
    },
    /** The pictures, texts and animations of one frame. */
    look(): string {
      const drawn: string[] = [];
      const note = (what: string) => drawn.push(what.replace(/^.*\/|\.\w+$/g, ""));
      // The points of a piece are copied from a picture of all signs, each 42 pixels wide.
      const drawImage = (picture: unknown, left: number) =>
        typeof picture === "string" ? note(picture) : drawn.push("0123456789+"[left / 42] ?? "");
      const canvas = { canvas: {}, drawImage, fillText: note };
      praise.render(fakeCanvas(canvas));
      return drawn.join(" ");
    },
  };
}

test.each([
  [0, 0, 4, "+ 4", []],
  [1, 1, 10, "+ 1 0", ["playOnScoreAudio1"]],
  [2, 1, 60, "game_score_combo good + 6 0", ["playOnScoreAudioNice", "onWipe", "2 lines"]],
  [3, 1, 60, "game_score great + 6 0", ["playOnScoreAudio3", "onWipe", "3 lines"]],
  [4, 1, 120, "game_score excellent + 1 2 0", ["playOnScoreAudio3", "onWipe", "4 lines"]],
  [6, 1, 300, "game_score_excellent amazing + 3 0 0", ["playOnScoreAudio3", "onWipe", "6 lines"]],
  [1, 2, 20, "game_score_combo + 2 0 combo x 1", ["playOnScoreAudioCombo1", "onEnd"]],
  [2, 4, 120, "game_score good + 1 2 0 combo x 3", ["playOnScoreAudioCombo3", "onWipe", "2 lines"]],
  [1, 1, 0, "", ["playOnScoreAudio1"]],
  [3, 1, 0, "game_score great", ["playOnScoreAudio3", "onWipe", "3 lines"]],
  [2, 2, 0, "game_score_combo good combo", ["playOnScoreAudioCombo1", "onWipe", "2 lines"]],
  [
    5,
    12,
    99,
    "game_score_excellent amazing + 9 9 combo x 1 1",
    ["playOnScoreAudioCombo11", "onWipe", "5 lines"],
  ],
])("%i lines in a combo of %i, worth %i points, show %s", (lines, combo, points, shown, noticed) => {
  const game = play();
  game.praise.showDrop(dropped(lines, combo, points));
  game.wind(0.3);
  expect(game.noticed).toEqual(noticed);
  expect(game.look()).toBe(shown);
  game.wind(0.75);
  expect([game.look(), game.stage.resting]).toEqual(["", true]);
});

test("wipes aren't praised while a new best is celebrated, and nothing is shown while the player aims", () => {
  const celebrating = play({ isCelebrating: true });
  celebrating.praise.showDrop(dropped(2, 1, 30));
  celebrating.wind(0.2);
  expect([celebrating.noticed, celebrating.look()]).toEqual([["onWipe", "2 lines"], ""]);
  celebrating.praise.showDrop(dropped(0, 0, 4));
  celebrating.wind(0.2);
  expect(celebrating.look()).toBe("+ 4");

  const aiming = play();
  aiming.praise.showDrop(dropped(1, 1, 10));
  aiming.hand.isAiming = true;
  aiming.wind(0.2);
  expect(aiming.look()).toBe("");
  aiming.hand.isAiming = false;
  aiming.praise.showDrop(dropped(0, 0, 4));
  aiming.wind(0.05);
  expect(aiming.look()).toContain("+ 4");
});

test("words and numbers appear once all their pictures are loaded", () => {
  const { praise, missing, wind, look } = play();
  missing.add("assets/images/score/6.webp");
  praise.showDrop(dropped(3, 1, 60));
  wind(0.3);
  expect(look()).toBe("game_score");
  missing.clear();
  expect(look()).toBe("game_score great + 6 0");
});

test("a spoken word and its picture appear together", () => {
  const { praise, clock, noticed, wind, look } = play({ speaksPraise: true });
  praise.showDrop(dropped(3, 2, 120));
  expect(noticed).toEqual(["playOnScoreAudioCombo1"]);
  wind(0.59);
  expect(look()).toBe("");
  clock.wind(600);
  wind(0.06);
  expect([noticed.at(-1), look()]).toEqual(["playOnScoreGreat", expect.stringContaining("great")]);
});

test("the banner of a new round disappears with its game", () => {
  const { showRound, engine, wind, look } = play();
  showRound();
  wind(0.2);
  expect(look()).toContain("ROUND 2");
  engine.isOver = true;
  expect(look()).toBe("");
  // The next game.
  Object.assign(engine, { isOver: false, round: 1 });
  expect(look()).toBe("");
});
