import type { ReactNode } from "react";
import { Injector } from "../base/injector";
import { deployment } from "../device/deployment";
import { DialogUtils } from "../kit/dialog-utils";
import { TestButtonWidget } from "../kit/test-button-widget";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";

/** Testers tap many times and type the deployment's code; where it has none, there is no way in. */
export const DebugEntrance = ({ children }: { children: ReactNode }) =>
  deployment.debugCode ? (
    <TestButtonWidget force onTap={() => void askForCode()}>
      {children}
    </TestButtonWidget>
  ) : (
    children
  );

async function askForCode(): Promise<void> {
  let code = "";
  const field = (
    <label>
      Password{" "}
      <input
        type="password"
        placeholder="Enter Your Password"
        onInput={(event) => {
          code = event.currentTarget.value;
        }}
      />
    </label>
  );
  const options = { content: field, positiveText: "enter", barrierDismissible: false };
  const entered = await DialogUtils.showSimpleAlertDialog("Debug Mode", options);
  if (entered && code === deployment.debugCode)
    await Injector.provide(RouteUtils).push(routePaths.debug.path());
}
