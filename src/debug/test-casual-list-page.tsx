/*
 * Lists the level ids of the current catalogue, narrowed by a search text, and makes the tapped
 * one the current level. The ids come from the catalogue's JSON file after the first render, so
 * the list is empty at first. Each row carries its index in the full list, because
 * `resetCurCasualIndex` and the mark of the current level need that index and not the row's place
 * among the results.
 */
import { observer } from "mobx-react-lite";
import { useEffect, useState } from "react";
import { addressOf } from "../base/address-of";
import { provideCasualLevels } from "../jigsaw/provide-casual-levels";
import type { CasualEventConfig } from "../jigsaw/rules/casual-event-config";
import { BackBtnV2 } from "../kit/back-btn-v2";
import { BlockAppBar } from "../kit/block-app-bar";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { LongList } from "./long-list";
import { SearchField } from "./search-field";
import "./test-casual-list-page.css";

/** All jigsaw levels. The one that is tapped is played next. */
export const TestCasualListPage = observer(() => {
  // The function itself is passed, so that it isn't called again on each render. The effect
  // depends on `levels`, and a new object each time would load the file again and again.
  const [levels] = useState(provideCasualLevels);
  const [ids, setIds] = useState<readonly string[]>([]);
  const [wanted, setWanted] = useState("");
  useEffect(() => {
    void loadIds(levels.catalogue).then(setIds);
  }, [levels]);
  const { curCasualIndex, levelCount, isDone } = levels;
  // Indexes are attached before filtering, which would otherwise renumber the rows. Searching for
  // "12" finds the 12th level, then the 120th to 129th and so on, but no id that starts with 12.
  // An empty search keeps all rows. If the current level is filtered out, `start` becomes -1.
  const found = ids
    .map((id, index) => ({ id, index }))
    // A number is the level's position, even though some ids are also numbers.
    .filter(({ id, index }) => (/^\d+$/.test(wanted) ? `${index + 1}` : id).startsWith(wanted));
  return (
    <main className="debug-page">
      <BlockAppBar
        title={`CasualList(${curCasualIndex + 1}/${levelCount})${isDone ? "-Done" : ""}`}
        leading={<BackBtnV2 />}
      />
      <SearchField placeholder="Number or id" onSearch={setWanted} />
      <LongList
        // A new key, so that other rows start at their top.
        key={`${ids.length} ${wanted}`}
        items={found}
        start={found.findIndex(({ index }) => index === curCasualIndex)}
      >
        {({ id, index }) => (
          <TapEffectBtn key={id} scale={0.97} onTap={() => levels.resetCurCasualIndex(index)}>
            <span className="casual-row">
              <b>{index + 1}</b>
              <span>{id}</span>
              {index === curCasualIndex && (
                <img src={addressOf("assets/images/task/done.webp")} alt="current" />
              )}
            </span>
          </TapEffectBtn>
        )}
      </LongList>
    </main>
  );
});

/**
 * The order of `candidates` in the file gives the levels their numbers.
 */
async function loadIds(catalogue: string): Promise<readonly string[]> {
  const file = await fetch(addressOf(`assets/levels/${catalogue}.json`));
  const { candidates }: CasualEventConfig = await file.json();
  return candidates;
}
