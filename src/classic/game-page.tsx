import { observer } from "mobx-react-lite";
import { useEffect, useState } from "react";
import { Injector } from "../base/injector";
import { GameCanvas } from "../canvas/game-canvas";
import { Pictures } from "../canvas/pictures";
import { SoundUtil } from "../feedback/sound-util";
import { VibrateUtil } from "../feedback/vibrate-util";
import { PuzzleGame } from "../puzzle/canvas/puzzle-game";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { ThemeStore } from "../skins/theme-store";
import { GameStore } from "./game-store";

export const GamePage = observer(() => {
  const [store] = useState(() => Injector.provide(GameStore));
  const [game] = useState(
    () =>
      new PuzzleGame(store.engine, store, {
        themes: Injector.provide(ThemeStore),
        pictures: Injector.provide(Pictures),
        sounds: Injector.provide(SoundUtil),
        vibration: Injector.provide(VibrateUtil),
        random: Math.random,
      }),
  );
  useEffect(() => {
    void store.startGame();
    return () => {
      game.dispose();
      store.engine.dispose();
    };
  }, [store, game]);
  return (
    <GameCanvas game={game} paused={false} reportError={Injector.provide(CrashlyticsUtils).recordError} />
  );
});
