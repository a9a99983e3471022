import { afterEach, expect, test } from "vitest";
import { holdFrames, passFrames } from "../../tests/support/frames";
import { atOnce, drawNext, later, next, setHidden, turn } from "./frames";

const done: string[] = [];
const doing = (name: string) => () => {
  done.push(name);
};
/** What has been done in so many frames. */
async function see(frames: number): Promise<string> {
  passFrames(frames);
  await new Promise((resolve) => setTimeout(resolve));
  return done.splice(0).join(" ");
}

afterEach(() => setHidden(false));

test("work is done in its order, each piece in a frame that has nothing new to draw", async () => {
  holdFrames();
  const draw = () => {
    done.push("draw");
    drawNext(draw);
    return false;
  };
  const stop = drawNext(draw);
  const urgent = doing("urgent");
  later(() => {
    done.push("first");
    later(doing("third"));
  });
  void turn().then(doing("second"));
  later(urgent);
  const cancel = later(doing("never"));
  expect(await see(1)).toBe("draw");
  atOnce(urgent);
  atOnce(urgent);
  cancel();
  expect(done.splice(0)).toEqual(["urgent"]);
  expect(await see(1)).toBe("draw first");
  next(doing("answer"));
  expect(await see(2)).toBe("draw draw answer");
  expect(await see(2)).toBe("draw draw second");
  expect(await see(2)).toBe("draw draw third");
  stop();
  expect(await see(1)).toBe("");
});

test("a page that is hidden does at once what waits there, and what comes later", async () => {
  holdFrames();
  later(() => {
    done.push("first");
    later(doing("third"));
  });
  later(doing("second"));
  setHidden(true);
  expect(await see(0)).toBe("first second third");
  later(doing("fourth"));
  expect(await see(0)).toBe("fourth");
  setHidden(false);
  later(doing("fifth"));
  expect(await see(0)).toBe("");
  expect(await see(2)).toBe("fifth");
});
