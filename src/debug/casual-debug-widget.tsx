/*
 * Shows a menu over a running jigsaw level, with its size, a row for hints and one for changing
 * the level. It disappears once the level is over. A change of level goes through the list page,
 * and the store starts the new level only if the index differs afterwards.
 */
import { observer } from "mobx-react-lite";
import { Injector } from "../base/injector";
import type { OpenedCasualGame } from "../jigsaw/opened-casual-game";
import { RouteUtils } from "../navigation/route-utils";
import { DebugTile } from "./debug-list";
import { GameDebugBtn } from "./game-debug-btn";
import { toolPaths } from "./tool-paths";

interface GameDebugWidgetProps {
  opened: OpenedCasualGame;
}

/** Adds hints, or changes to any other level. */
export const GameDebugWidget = observer(({ opened }: GameDebugWidgetProps) =>
  opened.store.engine.isOver ? null : (
    <GameDebugBtn board={opened.game.boardRect}>
      {(close) => <Rows opened={opened} close={close} />}
    </GameDebugBtn>
  ),
);

/**
 * An observer of its own, because the function that creates it runs while `GameDebugBtn` renders,
 * where `GameDebugWidget` can't follow what is read.
 */
const Rows = observer(({ opened, close }: GameDebugWidgetProps & { close: () => void }) => {
  const { props } = opened.services;
  const { board, pieces } = opened.store.engine;
  return (
    <>
      <DebugTile label="+10 Hint" value={props.hint} onTap={() => props.rewarded("debug", { hint: 10 })} />
      <DebugTile
        label="level debug"
        onTap={() => {
          // The menu closes first, so it isn't left open over the level that follows.
          close();
          return chooseLevel(opened);
        }}
      />
      <div className="debug-tile">
        Size: {board.rows}, pieces: {pieces.length}
      </div>
    </>
  );
});

/** If another level was chosen, starts it instead of the current one. */
async function chooseLevel({ store, services }: OpenedCasualGame): Promise<void> {
  await Injector.provide(RouteUtils).push(toolPaths.casualList);
  // Compared only after `push` has settled. If level 7 was picked during level 5, the store moves
  // on; if 5 is still current, the game continues untouched.
  if (services.levels.curCasualIndex !== store.levelIndex) await store.startNext();
}
