/*
 * Lays out the testers' pages: `DebugList` gives the frame, and the tiles inside are buttons with
 * a label and an optional value.
 */
import type { ReactNode } from "react";
import { BackBtnV2 } from "../kit/back-btn-v2";
import { BlockAppBar } from "../kit/block-app-bar";
import "./debug-list.css";

interface DebugListProps {
  title: string;
  actions?: ReactNode;
  children: ReactNode;
}

/** A testers' page: a bar, and rows under headings. */
export const DebugList = ({ title, actions, children }: DebugListProps) => (
  <main className="debug-page">
    <BlockAppBar title={title} leading={<BackBtnV2 />} actions={actions} />
    <div className="debug-rows">{children}</div>
  </main>
);

interface DebugTileProps {
  label: string;
  /** The current value. */
  value?: string | number | boolean;
  /**
   * May return a promise. The tile drops it, so handlers have to deal with their own failures.
   */
  onTap: () => unknown;
}

export const DebugTile = ({ label, value, onTap }: DebugTileProps) => (
  <button type="button" className="debug-tile" onClick={() => void onTap()}>
    <TileText label={label} value={value} />
  </button>
);

/**
 * Only `undefined` hides the value. `String` is needed because React renders nothing for `false`,
 * which should appear as "(false)".
 */
export const TileText = ({ label, value }: Omit<DebugTileProps, "onTap">) => (
  <span>
    {label} {value !== undefined && <b>({String(value)})</b>}
  </span>
);
