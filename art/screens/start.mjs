/** The start of a new player's game. */
const guide = { game: "first", path: "/" };

/**
 * Plays the first lesson to its end, so that the next one is on screen. The pauses let the lesson
 * settle before the hand moves, and let it finish afterwards.
 */
async function learnPicture(phone) {
  await phone.see(".lesson");
  await phone.wait(1000);
  await phone.live(() =>
    new phone.hands.JigsawHand(phone.page, phone.size).placeNext(phone.hands.lesson, false),
  );
  await phone.wait(4000);
}

/**
 * Each lesson follows from the one before, so these functions call each other in order:
 * learnLines, learnLine, learnPicture. An entry named after a lesson therefore plays only the
 * lessons that precede it.
 */
async function learnLine(phone) {
  await learnPicture(phone);
  await phone.dragToBoard(phone.lessonSlots[1], { rows: 1, cols: 1 }, { row: 5, col: 4 });
  await phone.wait(2500);
}

async function learnLines(phone) {
  await learnLine(phone);
  await phone.dragToBoard(phone.lessonSlots[1], { rows: 3, cols: 3 }, { row: 4, col: 3 });
  await phone.wait(2800);
}

async function skipLessons(phone) {
  await phone.press(".lesson-skip");
  await phone.see(".game-mode");
}

export const start = {
  "lesson-picture": { ...guide, play: (phone) => phone.see(".lesson") },
  "lesson-line": { ...guide, play: learnPicture },
  "lesson-lines": { ...guide, play: learnLine },
  "lesson-turn": { ...guide, play: learnLines },
  "first-choice": { ...guide, play: skipLessons },
  "first-game": { game: "first" },
  consent: {
    ...guide,
    // The privacy question comes up on the way back from a game, so a game must be open before
    // goBack.
    async play(phone) {
      await skipLessons(phone);
      await phone.press(".game-mode:last-of-type button");
      await phone.see(".game-canvas");
      await phone.page.goBack();
      await phone.see(".privacy");
    },
  },
};
