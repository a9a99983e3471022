import { expect, test } from "vitest";
import { PanGesture } from "./pan-gesture";

function listen() {
  const heard: string[] = [];
  const hear = (what: string) => (point?: { x: number; y: number }) => {
    heard.push(point ? `${what} ${point.x},${point.y}` : what);
  };
  const gesture = new PanGesture({
    onPanStart: hear("start"),
    onPanUpdate: hear("update"),
    onPanEnd: hear("end"),
    onPanCancel: hear("cancel"),
    onTap: hear("tap"),
  });
  return { gesture, heard };
}

const finger = 1;
const other = 2;

test.each([
  { name: "4.9 pixels are a tap", way: [{ x: 14.9, y: 10 }], taps: 1 },
  { name: "5 pixels are not", way: [{ x: 13, y: 14 }], taps: 0 },
  {
    name: "returning close to the start is a tap, too",
    way: [
      { x: 90, y: 90 },
      { x: 12, y: 10 },
    ],
    taps: 1,
  },
])("taps: $name", ({ way, taps }) => {
  const { gesture, heard } = listen();
  gesture.down(finger, { x: 10, y: 10 });
  for (const point of way) gesture.move(finger, point);
  gesture.up(finger);
  expect(heard.slice(1 + way.length)).toEqual(taps ? ["tap 10,10", "end"] : ["end"]);
});

test("only one finger is followed, and an event without movement is ignored", () => {
  const { gesture, heard } = listen();
  gesture.down(finger, { x: 0, y: 0 });
  gesture.down(other, { x: 50, y: 50 });
  gesture.move(other, { x: 60, y: 60 });
  gesture.up(other);
  gesture.move(finger, { x: 0, y: 0 });
  gesture.move(finger, { x: 0, y: 9 });
  gesture.cancel(other);
  gesture.cancel(finger);
  gesture.up(finger);
  expect(heard).toEqual(["start 0,0", "update 0,9", "cancel"]);
});

test("a finger whose lifting went unnoticed doesn't block the next touch", () => {
  const { gesture, heard } = listen();
  gesture.down(finger, { x: 0, y: 0 });
  gesture.down(finger, { x: 7, y: 7 });
  expect(heard).toEqual(["start 0,0", "cancel", "start 7,7"]);
});

test("a tap that throws still releases the piece", () => {
  let ended = false;
  const gesture = new PanGesture({
    onPanStart() {},
    onPanUpdate() {},
    onPanCancel() {},
    onTap() {
      throw new Error("broken button");
    },
    onPanEnd() {
      ended = true;
    },
  });
  gesture.down(finger, { x: 0, y: 0 });
  expect(() => gesture.up(finger)).toThrow("broken button");
  expect(ended).toBe(true);
});
