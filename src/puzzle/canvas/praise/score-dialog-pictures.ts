import type { Colour } from "../../../base/colour";
import { CanvoSprite } from "../../../canvas/canvo-sprite";
import type { GameObj } from "../../../canvas/game-obj";
import { type Rect, rectAround, type Size } from "../../../canvas/geometry";
import { renderSoftLight } from "../../../canvas/soft-light";
import type { Stage } from "../../../canvas/stage";
import type { Drop } from "../../engine/game-host";
import { type PraiseWord, praiseForDrop } from "./praise-for-drop";

interface Picture extends Size {
  readonly name: string;
}

/** Pictures side by side. */
interface Line {
  readonly pictures: readonly Picture[];
  /** The offset of its middle from the middle of the pop-up. */
  readonly y: number;
}

const wordSizes: Record<PraiseWord, Size> = {
  good: { width: 189.5, height: 58 },
  great: { width: 225, height: 61.5 },
  excellent: { width: 305, height: 51 },
  amazing: { width: 280, height: 58 },
};

const combo: Picture = { name: "combo", width: 189, height: 48 };
/** Used below another word. */
const smallCombo: Picture = { name: "combo", width: 157, height: 40 };

/** What a wipe earned, in words and digits around (0, 0). */
export class ScoreDialogPictures implements GameObj, Size {
  readonly width: number;
  readonly height: number;
  private readonly placed: readonly { readonly sprite: CanvoSprite; readonly rect: Rect }[];
  private readonly haze: Rect | undefined;

  constructor(
    stage: Stage,
    drop: Drop,
    /** Separates the words from what is behind them. */
    private readonly hazeColour: Colour,
  ) {
    const lines = linesOf(drop);
    this.width = Math.max(...lines.map(({ pictures }) => widthOf(pictures)));
    this.placed = lines.flatMap(({ pictures, y }) => {
      let right = -widthOf(pictures) / 2;
      return pictures.map(({ name, width, height }) => {
        right += width;
        const rect = rectAround({ x: right - width / 2, y }, width, height);
        return { sprite: new CanvoSprite(stage, `assets/images/score/${name}.webp`), rect };
      });
    });
    const top = Math.min(...this.placed.map(({ rect }) => rect.top));
    const bottom = Math.max(...this.placed.map(({ rect }) => rect.top + rect.height));
    this.height = bottom - top;
    // A number on its own is readable without it.
    if (lines.length > 1 || drop.points === 0) {
      this.haze = rectAround({ x: 0, y: (top + bottom) / 2 }, 1.15 * this.width, 1.5 * this.height);
    }
  }

  /** Draws all or nothing: with a digit missing, the number would be wrong. */
  render(canvas: CanvasRenderingContext2D): void {
    if (!this.placed.every(({ sprite }) => sprite.hasLoaded)) return;
    if (this.haze) renderSoftLight(canvas, this.haze, this.hazeColour, 0.7);
    for (const { sprite, rect } of this.placed) sprite.render(canvas, rect);
  }
}

function linesOf(drop: Drop): Line[] {
  const { word } = praiseForDrop(drop);
  if (drop.points === 0) return wordsOf(word, drop.combo > 1);
  const gain = `+${drop.points}`;
  if (drop.combo < 2) {
    if (!word) return [{ pictures: digits(gain, 30), y: 0 }];
    const praise = pictureOf(word);
    return [
      { pictures: [praise], y: -praise.height / 2 - 1 },
      { pictures: digits(gain), y: 24 },
    ];
  }
  const chain = digits(`x${drop.combo - 1}`);
  if (!word) {
    return [
      { pictures: digits(gain), y: -27 },
      { pictures: [combo, ...chain], y: 28 },
    ];
  }
  const praise = pictureOf(word);
  return [
    { pictures: [praise], y: -praise.height / 2 - 28 },
    { pictures: digits(gain), y: 0 },
    { pictures: [smallCombo, ...chain], y: 51 },
  ];
}

/** In modes without points, there are only words. */
function wordsOf(word: PraiseWord | undefined, isCombo: boolean): Line[] {
  if (!word) return [{ pictures: [combo], y: 0 }];
  const praise = pictureOf(word);
  if (!isCombo) return [{ pictures: [praise], y: 0 }];
  return [
    { pictures: [praise], y: -praise.height / 2 - 8 },
    { pictures: [smallCombo], y: smallCombo.height / 2 + 8 },
  ];
}

const pictureOf = (word: PraiseWord): Picture => ({ name: word, ...wordSizes[word] });

const digits = (text: string, width = 36): Picture[] =>
  [...text].map((name) => ({ name, width, height: 1.28 * width }));

const widthOf = (pictures: readonly Picture[]): number =>
  pictures.reduce((width, picture) => width + picture.width, 0);
