/*
 * Shows a modal card in which a tester changes one remote config value, or types a new key
 * together with its value. The typed text lives in the component's state until ok is tapped;
 * `save` then has it checked by `findFault`, and only text without a fault closes the dialog and
 * goes on to the store. Both buttons in the footer end the dialog through the same `onClose`.
 */
import { useRef, useState } from "react";
import { DialogUtils } from "../kit/dialog-utils";
import { findFault } from "./find-fault";
import type { RemoteConfigDebugStore } from "./remote-config-debug-store";
import "./remote-config-dialog.css";

/** Edits the value of a key, or adds a new key if none is given. */
export const showRemoteConfigDialog = (store: RemoteConfigDebugStore, key?: string): Promise<void> =>
  DialogUtils.showDialog<void>(
    (close) => <RemoteConfigDialog store={store} editedKey={key} onClose={() => close()} />,
    { barrierDismissible: false },
  );

interface RemoteConfigDialogProps {
  store: RemoteConfigDebugStore;
  editedKey?: string;
  onClose: () => void;
}

const plainTyping = {
  autoCapitalize: "none",
  autoComplete: "off",
  autoCorrect: "off",
  spellCheck: false,
} as const;

/** Stays open, with the typed text, while the game can't read the value. */
function RemoteConfigDialog({ store, editedKey, onClose }: RemoteConfigDialogProps) {
  const [key, setKey] = useState(editedKey ?? "");
  // The initializer runs once, so `old` stays the text the dialog opened with, even if another key
  // is typed or the store changes meanwhile.
  const [old] = useState(() => store.allConfig[key] ?? "");
  const [value, setValue] = useState(old);
  const [fault, setFault] = useState<string>();
  const field = useRef<HTMLTextAreaElement>(null);

  const copy = () => {
    // `execCommand` copies the current selection, so the text must be selected first. What is
    // copied is the text in the field, including edits that aren't saved yet.
    field.current?.select();
    // The Clipboard API needs HTTPS.
    document.execCommand("copy");
  };
  const save = () => {
    // An empty value skips the check and counts as no fault. The stored value is looked up again
    // under the key as it is now typed, because `old` belongs to the key at opening.
    const found = value && findFault(key, value, store.allConfig[key]);
    setFault(found);
    if (found) return;
    onClose();
    // An empty key, an empty value or unchanged text closes the dialog without storing anything:
    // "12" left as "12" never reaches the store.
    if (key && value && value !== old) void store.changeOrAddRemoteConfig(key, value);
  };

  return (
    <div dir="ltr" className="dialog-card dialog-alert config-dialog">
      <h2>{editedKey ?? "Add Key"}</h2>
      {editedKey === undefined && (
        <label>
          Key:
          <input {...plainTyping} value={key} onInput={(event) => setKey(event.currentTarget.value.trim())} />
        </label>
      )}
      <label>
        Value:
        <textarea
          {...plainTyping}
          ref={field}
          rows={4}
          value={value}
          onInput={(event) => setValue(event.currentTarget.value)}
        />
      </label>
      {fault && <p role="alert">{fault}</p>}
      <footer>
        {editedKey !== undefined && (
          <button type="button" className="config-copy" onClick={copy}>
            Copy
          </button>
        )}
        <button type="button" onClick={onClose}>
          cancel
        </button>
        <button type="button" onClick={save}>
          ok
        </button>
      </footer>
    </div>
  );
}
