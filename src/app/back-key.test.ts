import { expect, test, vi } from "vitest";
import { ManualClock } from "../../tests/support/manual-clock";
import { RouteStore } from "../navigation/route-store";
import { backKey } from "./back-key";

test("the back key closes what is on top, and leaves the app only when it is pressed anew at home", () => {
  const clock = new ManualClock();
  const routes = new RouteStore(clock, () => {});
  const transition = { name: "none", milliseconds: 0 } as const;
  for (const name of ["/", "/settings"]) void routes.push({ name, content: name, transition });
  const leaveApp = vi.fn();
  const press = backKey(routes, clock, leaveApp);
  press();
  clock.wind(200);
  press();
  expect([routes.stack.length, leaveApp.mock.calls.length]).toEqual([1, 0]);
  clock.wind(300);
  press();
  expect(leaveApp).toHaveBeenCalledOnce();
});
