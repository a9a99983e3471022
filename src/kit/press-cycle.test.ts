import { expect, test } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { PressCycle } from "./press-cycle";

function setUp() {
  const clock = new ManualClock();
  const changes: [time: number, pressed: boolean][] = [];
  const press = new PressCycle(clock, (pressed) => changes.push([clock.now(), pressed]));
  return { clock, changes, press };
}

const at = (clientX: number) => ({ clientX, clientY: 0 });

test.each([
  { name: "a quick tap is held for 250 ms", lifts: [20], back: 250 },
  { name: "a long press is held until the finger lifts", lifts: [2000], back: 2000 },
  { name: "a second touch in time continues the same press", lifts: [20, 400], back: 400 },
])("$name", ({ lifts, back }) => {
  const { clock, changes, press } = setUp();
  for (const lift of lifts) {
    press.down(at(0));
    clock.wind(lift - clock.now());
    press.up();
  }
  clock.wind(1000);
  expect(changes).toEqual([
    [0, true],
    [back, false],
  ]);
});

test("a control stays pressed until the result of its tap is visible", async () => {
  const { clock, changes, press } = setUp();
  press.down(at(0));
  press.up();
  let come = () => {};
  const answered = press.waitFor(
    new Promise<void>((resolve) => {
      come = resolve;
    }),
  );
  clock.wind(1000);
  come();
  await answered;
  expect(changes).toEqual([
    [0, true],
    [1000, false],
  ]);
});

test("a finger that moves away drags, even if it comes back", () => {
  const { clock, changes, press } = setUp();
  press.down(at(0));
  press.move(at(18));
  expect(press.isTap).toBe(true);
  press.move(at(19));
  press.move(at(0));
  press.up();
  clock.wind(1000);
  expect(press.isTap).toBe(false);
  expect(changes.at(-1)).toEqual([250, false]);
});
