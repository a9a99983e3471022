/** What new players meet on their way in. */
const guide = { game: "first", path: "/" };

/** The finger takes what lies in the middle of the tray to this cell of the board. */
async function lay({ page, layout, lessonSlots }, { rows, cols }, { row, col }) {
  const { boardRect, cellWidth } = layout;
  const [, slot] = lessonSlots;
  const x = slot.left + slot.width / 2;
  const y = slot.top + slot.height / 2;
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(x, y - 10);
  // The piece floats above the finger.
  await page.mouse.move(
    boardRect.left + 1 + (col + cols / 2) * (cellWidth + 1),
    boardRect.top + 1 + (row + rows) * (cellWidth + 1) + 2 * cellWidth,
  );
}

async function learnPicture(phone) {
  await phone.see(".lesson");
  await phone.wait(1000);
  await phone.live(() =>
    new phone.hands.JigsawHand(phone.page, phone.size).placeNext(phone.hands.lesson, false),
  );
  await phone.wait(4000);
}

async function learnLine(phone) {
  await learnPicture(phone);
  await lay(phone, { rows: 1, cols: 1 }, { row: 5, col: 4 });
  await phone.wait(300);
  await phone.page.mouse.up();
  await phone.wait(2500);
}

async function learnLines(phone) {
  await learnLine(phone);
  await lay(phone, { rows: 3, cols: 3 }, { row: 4, col: 3 });
  await phone.wait(300);
  await phone.page.mouse.up();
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
    async play(phone) {
      await skipLessons(phone);
      await phone.press(".game-mode:last-of-type button");
      await phone.see(".game-canvas");
      await phone.page.goBack();
      await phone.see(".privacy");
    },
  },
};
