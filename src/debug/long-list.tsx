import { type ReactNode, useLayoutEffect, useRef, useState } from "react";
import "./long-list.css";

/** In pixels, as the style sheet has it. */
const rowHeight = 60;
/** At a time, and of those above the screen. Between two frames a finger moves the list by less than these. */
const drawnRows = 60;
const rowsAbove = 20;

interface LongListProps<Item> {
  items: readonly Item[];
  /** Which of them is on top at first. */
  start: number;
  children: (item: Item) => ReactNode;
}

/** Thousands of rows, of which only those near the screen exist. */
export function LongList<Item>({ items, start, children }: LongListProps<Item>) {
  const list = useRef<HTMLDivElement>(null);
  const [first, setFirst] = useState(0);
  const follow = () => {
    const top = Math.floor((list.current?.scrollTop ?? 0) / rowHeight);
    // Most movements need no other rows.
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
