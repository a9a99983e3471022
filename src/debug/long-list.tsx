import { type ReactNode, useLayoutEffect, useRef, useState } from "react";
import "./long-list.css";

/** In pixels, as in the stylesheet. */
const rowHeight = 60;
/** The number of rendered rows, and of those above the screen: more than a finger scrolls between two frames. */
const drawnRows = 60;
const rowsAbove = 20;

interface LongListProps<Item> {
  items: readonly Item[];
  /** The index of the item that is at the top initially. */
  start: number;
  children: (item: Item) => ReactNode;
}

/** A list of thousands of rows that only renders those near the screen. */
export function LongList<Item>({ items, start, children }: LongListProps<Item>) {
  const list = useRef<HTMLDivElement>(null);
  const [first, setFirst] = useState(0);
  const follow = () => {
    const top = Math.floor((list.current?.scrollTop ?? 0) / rowHeight);
    // Changing the rows in steps of ten avoids most updates.
    setFirst(Math.max(0, top - (top % 10) - rowsAbove));
  };
  useLayoutEffect(() => {
    if (list.current) list.current.scrollTop = rowHeight * start;
    follow();
  }, []);
  return (
    <div ref={list} className="long-list" onScroll={follow}>
      <div style={{ height: rowHeight * items.length, paddingTop: rowHeight * first }}>
        {items.slice(first, first + drawnRows).map(children)}
      </div>
    </div>
  );
}
