import { type ReactNode, useEffect, useState } from "react";
import { systemClock } from "../base/clock";

/** In milliseconds. Rows are added faster than anybody scrolls, with time for other work in between. */
const pause = 20;

interface GrowingListProps<Row> {
  rows: readonly Row[];
  /** At least as many rows as can be visible. */
  atOnce: number;
  children: (row: Row, index: number) => ReactNode;
  start?: number;
}

/** The rows of a long list, rendered in steps, so that a page can open before its invisible rows exist. */
export function GrowingList<Row>({ rows, atOnce, children, start = 0 }: GrowingListProps<Row>) {
  const end = start + atOnce;
  const hasMore = end < rows.length;
  const [isGrown, setGrown] = useState(false);
  useEffect(() => (hasMore ? systemClock.after(pause, () => setGrown(true)) : undefined), [hasMore]);
  return (
    <>
      {rows.slice(start, end).map((row, index) => children(row, start + index))}
      {isGrown && hasMore && (
        <GrowingList rows={rows} atOnce={atOnce} start={end}>
          {children}
        </GrowingList>
      )}
    </>
  );
}
