import { expect, test } from "vitest";
import { emptyRoutes } from "../../tests/support/empty-routes";
import { isAtHome } from "./at-home";

test("a player who waits for a game isn't at home anymore: a dialog that opened there would be covered by it", async () => {
  const routes = emptyRoutes();
  const transition = { name: "page", milliseconds: 350 } as const;
  void routes.push({ name: "/", content: "home", transition });
  const seen = () => isAtHome({ routes, challenge: { isCelebrating: false } });
  expect(seen()).toBe(false);
  routes.top?.advanceTo("open");
  expect(seen()).toBe(true);
  let finish = () => {};
  const code = new Promise<void>((resolve) => {
    finish = resolve;
  });
  const opened = routes.openWhenReady(code, () => {});
  expect(seen()).toBe(false);
  finish();
  await opened;
  expect(seen()).toBe(true);
});
