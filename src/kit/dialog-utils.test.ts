/*
 * Opens dialogs on an empty route stack and checks what their promises resolve to, depending on
 * who closes them. The store is registered with the injector, where `DialogUtils` finds it.
 */
import { expect, test } from "vitest";
import { emptyRoutes } from "../../tests/support/empty-routes";
import { Injector } from "../base/injector";
import { RouteStore } from "../navigation/route-store";
import { DialogUtils } from "./dialog-utils";

function setUp() {
  const routes = Injector.singleton(RouteStore, emptyRoutes());
  const open = () => {
    // Fails the test if called before the dialog's builder has run; the builder replaces it while
    // the dialog is being opened.
    let close: (result?: string) => void = expect.unreachable;
    const result = DialogUtils.showFullScreenDialog<string>((closeThis) => {
      close = closeThis;
      return null;
    }, "game_over");
    return { result, close };
  };
  return { routes, open };
}

test("a dialog only closes itself, even while another one covers it, and only once", async () => {
  const { routes, open } = setUp();
  const below = open();
  const above = open();
  below.close("first");
  below.close("second");
  expect(routes.stack).toHaveLength(1);
  expect(await below.result).toBe("first");

  above.close("done");
  expect(await above.result).toBe("done");
  expect(routes.stack).toHaveLength(0);
});

test("a dialog that something else closes has no result", async () => {
  const { routes, open } = setUp();
  const { result, close } = open();
  expect(routes.top?.request.name).toBe("Dialog_game_over");
  routes.pop();
  // The route is already gone, so this value must be ignored and the result stays undefined.
  close("too late");
  expect(await result).toBeUndefined();
});
