import { type ReactNode, useEffect, useState } from "react";
import { systemClock } from "../base/clock";

/** In milliseconds. Rows come faster than anybody scrolls, and leave time for all else. */
const pause = 20;

interface GrowingListProps<Row> {
  rows: readonly Row[];
  /** At least as many as can be in sight. */
  atOnce: number;
  children: (row: Row, index: number) => ReactNode;
  start?: number;
}

/** The rows of a long list: a page that opens needn't wait for those that nobody sees yet. */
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
