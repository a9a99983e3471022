/*
 * Opens a dialog that lists log records under a tag picker. The log is read afresh during each
 * render, so choosing a tag also brings in newer records.
 */
import { useState } from "react";
import { Log } from "../reporting/log";
import { DialogUtils } from "./dialog-utils";
import { RefreshIcon } from "./icons";
import "./log-view-dialog.css";

/** Shows testers the app's latest log records, all of them or only those with one tag. */
export const showLogViewDialog = (firstTag?: string) =>
  DialogUtils.showDialog(() => <LogView firstTag={firstTag} />, { barrierColor: 0x8a000000 });

function LogView({ firstTag }: { firstTag: string | undefined }) {
  const tags = Log.tags();
  // Only the first render uses this: the given tag wins, then the log's first one, then an empty
  // string if there are no tags yet.
  const [tag, setTag] = useState(firstTag ?? tags[0] ?? "");
  // Each new object differs from the last one, so setting it forces a render although its value is
  // never read.
  const [, refresh] = useState({});
  return (
    <div className="log-view">
      <header>
        <select aria-label="Tag" value={tag} onChange={(event) => setTag(event.currentTarget.value)}>
          {tags.map((tag) => (
            <option key={tag}>{tag}</option>
          ))}
        </select>
        <button type="button" onClick={() => refresh({})}>
          <RefreshIcon /> REFRESH
        </button>
      </header>
      <dl>
        {Log.dumpRecords(tag).map(([heading, message]) => (
          <div key={heading}>
            <dt>{heading}</dt>
            <dd>{message}</dd>
          </div>
        ))}
      </dl>
    </div>
  );
}
