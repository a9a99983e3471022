/*
 * Shows the current filter quality in a select and writes the picked one back to the shared
 * subject. The write runs in a MobX action, and the observer then redraws the select from the
 * subject, so there is no local state.
 */
import { runInAction } from "mobx";
import { observer } from "mobx-react-lite";
import { filterQualitySubject } from "../config/filter-quality";
import { DialogUtils } from "../kit/dialog-utils";
import "../home/debug-field.css";

/**
 * The options follow this order, and the handler looks the quality up by index: 2 gives "medium".
 * An index without an entry, such as -1 for no selection, gives "low".
 */
const qualities = ["none", "low", "medium", "high"] as const;

export const showGameQualityDialog = () =>
  DialogUtils.showSimpleAlertDialog("Game Quality Dialog", { content: <GameQualityDebugDialog /> });

/** Sets how the next game smooths its pictures. */
const GameQualityDebugDialog = observer(() => (
  <label>
    Debug filterQuality:
    <select
      className="debug-field"
      value={filterQualitySubject.get()}
      onChange={({ currentTarget }) =>
        runInAction(() => filterQualitySubject.set(qualities[currentTarget.selectedIndex] ?? "low"))
      }
    >
      {qualities.map((quality) => (
        <option key={quality} value={quality}>
          FilterQuality.{quality}
        </option>
      ))}
    </select>
  </label>
));
