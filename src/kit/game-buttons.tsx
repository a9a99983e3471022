/*
 * Lays one DOM button over the area of each button that the game lists. Taps go to the game, while
 * the pressed state goes straight to the button itself.
 */
import { observer } from "mobx-react-lite";
import type { GameButton } from "../canvas/game-button";
import type { CanvasGame } from "../canvas/game-canvas";
import { TapEffectBtn } from "./tap-effect-btn";
import "./game-buttons.css";

/** Invisible buttons on top of the canvas's, for touch, keyboard and screen readers. */
export const GameButtons = observer(({ game }: { game: CanvasGame }) => (
  <div className="game-buttons">
    {game.buttons.map((button, index) => (
      <InvisibleBtn key={index} button={button} onTap={() => game.tapButton(button)} />
    ))}
  </div>
));

/**
 * As an observer of its own, it can follow its button's area and name without the whole list
 * rendering again.
 */
const InvisibleBtn = observer(({ button, onTap }: { button: GameButton; onTap: () => unknown }) => (
  <div style={{ ...button.area }}>
    <TapEffectBtn aria-label={button.name} onTap={onTap} onPress={(pressed) => button.press(pressed)} />
  </div>
));
