import { AccountTiles } from "./account-tiles";
import { AdsTiles } from "./ads-tiles";
import { DebugList } from "./debug-list";
import { GameTiles } from "./game-tiles";

/** What testers can look at and change. */
export const DebugPage = () => (
  <DebugList title="Debug">
    <AccountTiles />
    <h2>Game Debug</h2>
    <GameTiles />
    <h2>Ads Debug</h2>
    <AdsTiles />
  </DebugList>
);
