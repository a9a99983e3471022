import { AccountTiles } from "./account-tiles";
import { AdsTiles } from "./ads-tiles";
import { DebugList } from "./debug-list";
import { GameTiles } from "./game-tiles";

/** The main page of the testers' tools. */
export const DebugPage = () => (
  <DebugList title="Debug">
    <AccountTiles />
    <h2>Game Debug</h2>
    <GameTiles />
    <h2>Ads Debug</h2>
    <AdsTiles />
  </DebugList>
);
