import { expect, test } from "vitest";
import { holdFrames, passFrames } from "../../tests/support/frames";
import { atOnce, drawNext, later, next, turn } from "./frames";

test("pieces of work run in order, each in a frame that has nothing new to draw", async () => {
  holdFrames();
  const done: string[] = [];
  const doing = (name: string) => () => {
    done.push(name);
  };
  /** What has been done after this many more frames. */
  const see = async (frames: number) => {
    passFrames(frames);
    await new Promise((resolve) => setTimeout(resolve));
    return done.splice(0).join(" ");
  };

  const draw = () => {
    done.push("draw");
    drawNext(draw);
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
  expect(await see(3)).toBe("draw draw draw second");
  expect(await see(3)).toBe("draw draw draw third");
  stop();
  expect(await see(1)).toBe("");
});
