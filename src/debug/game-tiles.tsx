import { observer } from "mobx-react-lite";
import { Injector } from "../base/injector";
import { SettingStore } from "../config/setting-store";
import { DebugTile } from "./debug-list";

/** What changes the games. */
export const GameTiles = observer(() => {
  const settings = Injector.provide(SettingStore);
  return (
    <DebugTile
      label="Show how classic games are dealt"
      value={settings.debugDifficultyVisible}
      onTap={() => settings.setDebugInfoVisible(!settings.debugDifficultyVisible)}
    />
  );
});
