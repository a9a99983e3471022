import { DialogUtils } from "../kit/dialog-utils";
import { emptyHistory, updateByScore } from "../player/endless-history";
import { LevelInfo } from "../player/level-info";
import { appServices } from "../services/app-services";
import { currentGameName } from "../storage/preference-keys";
import "../home/debug-field.css";

/** Asks for a level, and sets the player to it. Does nothing if the text isn't a whole number. */
export async function showLevelModifyDialog(): Promise<void> {
  let text = "";
  const content = (
    <input
      className="debug-field"
      inputMode="numeric"
      aria-label="Level"
      onInput={(event) => {
        text = event.currentTarget.value;
      }}
    />
  );
  const { level } = appServices().ranking.levelInfo;
  const options = { content, positiveText: "enter", barrierDismissible: false };
  const isEntered = await DialogUtils.showSimpleAlertDialog(`Level (${level})`, options);
  if (isEntered && /^\s*[+-]?\d{1,9}\s*$/.test(text)) adjustLevel(Number(text));
}

/** Sets the level as if reached by playing, with its skins. Level 0 also resets the scores. */
function adjustLevel(level: number): void {
  const { preferences, ranking, themes, clock } = appServices();
  const { endlessHistory } = ranking;
  const history = updateByScore(endlessHistory, endlessHistory.highest.score, clock.now());
  void preferences.remove({ name: currentGameName });
  void themes.addUnLockThemeByLevel(level);
  ranking.adjustLevel(LevelInfo.getLevelInfo(level), level === 0 ? emptyHistory : history);
}
