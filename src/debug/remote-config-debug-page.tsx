/*
 * Lists the keys and values of the configuration and lets testers add, edit or reset them. The
 * page owns one store, which follows the configuration while the page is open; edits go through a
 * dialog that gets this store. Each change comes back through the store's observed values and
 * redraws the list.
 */
import { observer } from "mobx-react-lite";
import { useEffect, useState } from "react";
import { DialogUtils } from "../kit/dialog-utils";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { appServices } from "../services/app-services";
import { DebugList } from "./debug-list";
import { RemoteConfigDebugStore } from "./remote-config-debug-store";
import { showRemoteConfigDialog } from "./remote-config-dialog";
import { SearchField } from "./search-field";
import "./remote-config-debug-page.css";

/** All values of remote configuration. Tapping one edits it. */
export const RemoteConfigDebugPage = observer(() => {
  // The function form creates the store at the first render only. A new one per render would lose
  // the values it has received.
  const [store] = useState(() => new RemoteConfigDebugStore(appServices()));
  const [wanted, setWanted] = useState("");
  // Following returns its own cancel function, which React calls when the page closes.
  useEffect(() => store.follow(), [store]);
  // Only the search text is put in lower case: "Diff" finds "diff_level_config". An empty search
  // finds all keys.
  const found = Object.entries(store.allConfig).filter(([key]) => key.includes(wanted.toLowerCase()));
  const reset = async () => {
    // Cancelling the dialog keeps the testers' values.
    if (await DialogUtils.showSimpleAlertDialog("Reset", { barrierDismissible: false })) await store.reset();
  };
  return (
    <DebugList
      title="Remote Config"
      actions={
        <div className="config-actions">
          <TapEffectBtn onTap={() => showRemoteConfigDialog(store)}>Add</TapEffectBtn>
          <TapEffectBtn onTap={reset}>Reset</TapEffectBtn>
        </div>
      }
    >
      <SearchField placeholder="Search keys" onSearch={setWanted} />
      <p className="config-hint">
        A change applies when the value is next read, for some values at the next game or start. It also pins
        all others until Reset.
      </p>
      {found.map(([key, value]) => (
        <button
          key={key}
          type="button"
          className="debug-tile config-tile"
          onClick={() => void showRemoteConfigDialog(store, key)}
        >
          <span>{key}</span>
          {value && <span dir="ltr">{value}</span>}
        </button>
      ))}
    </DebugList>
  );
});
