import { observer } from "mobx-react-lite";
import { useEffect, useState } from "react";
import { Injector } from "../base/injector";
import { GameCanvas } from "../canvas/game-canvas";
import { Pictures } from "../canvas/pictures";
import { PuzzleGame } from "../puzzle/canvas/puzzle-game";
import { CrashlyticsUtils } from "../reporting/crashlytics-utils";
import { ThemeStore } from "../skins/theme-store";
import { GameStore } from "./game-store";

export const GamePage = observer(() => {
  const [store] = useState(() => Injector.provide(GameStore));
  const [game] = useState(
    () => new PuzzleGame(store.engine, Injector.provide(ThemeStore), Injector.provide(Pictures)),
  );
  useEffect(() => {
    void store.startGame();
    return () => store.engine.dispose();
  }, [store]);
  return (
    <GameCanvas game={game} paused={false} reportError={Injector.provide(CrashlyticsUtils).recordError} />
  );
});
