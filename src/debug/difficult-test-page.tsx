/*
 * Renders one radio row per curve for dealing endless games, and a switch for the difficult mode.
 * A tap on a row goes to the choice object, which sets the picked curve in the testers' store and
 * the curve in the game's difficulty store. Both rows and switch read the testers' store, so the
 * observer redraws them after a tap. The search text is local state and narrows the two lists of
 * curves, but not the row for the players' curve.
 */
import { observer } from "mobx-react-lite";
import { useState } from "react";
import { Injector } from "../base/injector";
import { gameServices } from "../classic/game-services";
import { allCurves } from "../puzzle/difficulty/all-curves";
import { type DifficultCurveV2, makeCurve } from "../puzzle/difficulty/difficult-curve-v2";
import { DebugList, DebugTile } from "./debug-list";
import { provideDebugStore } from "./debug-store";
import { DifficultyChoice } from "./difficulty-choice";
import { SearchField } from "./search-field";
import "./difficult-test-page.css";

/** Chooses how endless games are dealt: as for players, by another curve, or by one level from start to end. */
export const DifficultTestPage = observer(() => {
  const debug = provideDebugStore();
  const { difficulty } = gameServices();
  // Provided once, so it outlives the page. A new one made on a later visit would read the
  // tester's curve as the usual one, and the way back to the players' curve would be lost.
  const choice = Injector.provideOnce(DifficultyChoice, () => new DifficultyChoice(difficulty, debug));
  const [wanted, setWanted] = useState("");

  const levels = difficulty.difficultLevels;
  // Compares names, as the one-level curves are made again at each render. The players' row has no
  // curve: it is marked when none is picked, since both sides are then undefined.
  const row = (label: string, curve?: DifficultCurveV2) => (
    <label key={label} className="debug-tile">
      <span>{label}</span>
      <input
        type="radio"
        name="curve"
        className="difficult-test-mark"
        checked={debug.difficultCurve?.name === curve?.name}
        onChange={() => choice.choose(curve)}
      />
    </label>
  );
  // An empty search keeps every curve. The match respects upper and lower case.
  const found = (curves: readonly DifficultCurveV2[]) =>
    curves.filter(({ name }) => name.includes(wanted)).map((one) => row(one.name, one));
  return (
    <DebugList title="Difficult Test">
      <DebugTile
        label="Difficult Mode"
        value={debug.isDifficultDebugMode}
        onTap={() => debug.switchDifficultDebugMode(!debug.isDifficultDebugMode)}
      />
      <p className="difficult-test-hint">
        While this is on, the page after an endless game shows how it was dealt.
      </p>
      <h2>Endless games are dealt by</h2>
      {row("The players' curve")}
      <p className="difficult-test-hint">
        Another curve applies from the next refill of the tray until the app restarts.
      </p>
      <SearchField placeholder="Name" onSearch={setWanted} />
      {found(allCurves)}
      <h2>One level for the whole game</h2>
      {found([...levels.keys()].map((name) => makeCurve(levels, name, { 0: name })))}
    </DebugList>
  );
});
