import { expect, test, vi } from "vitest";
import { emptyRoutes } from "../../tests/support/empty-routes";
import { failTest } from "../../tests/support/preferences-on";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";
import { routes } from "./routes";

test("no link from outside leads to testers' pages", async () => {
  const pages = new RouteUtils(routes, emptyRoutes(), failTest);
  const push = vi.spyOn(pages, "push").mockResolvedValue(undefined);
  const links = Object.values(routePaths).map(({ base }) => base);
  for (const link of [...links.filter((base) => /debug|test/.test(base)), "/ranking"]) {
    await pages.dispatchUri(link);
    await pages.dispatchUri(`https://play.example/${link}?from=push`);
  }
  expect(push.mock.calls).toEqual([["/ranking"], ["/ranking?from=push"]]);
});
