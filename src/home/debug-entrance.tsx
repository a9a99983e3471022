/*
 * Wraps its children in a tap target that leads to the debug page. `TestButtonWidget` starts
 * `askForCode`, which shows a dialog with a field, compares the text with the deployment's code
 * and then calls `openDebugPage`. The debug mode's button calls that directly, without the
 * question.
 */
import { observer } from "mobx-react-lite";
import type { ReactNode } from "react";
import { Injector } from "../base/injector";
import { SettingStore } from "../config/setting-store";
import { deployment } from "../device/deployment";
import { DialogUtils } from "../kit/dialog-utils";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";
import { TestButtonWidget } from "./test-button-widget";
import "./debug-field.css";

/**
 * The hidden entrance to the testers' tools: many taps, then the deployment's code. Without a code in the deployment
 * there is no entrance. In debug mode there is also a button.
 */
export const DebugEntrance = observer(({ children }: { children: ReactNode }) => {
  // This comes before the look at `isDebug`, so without a code the debug mode's button is missing
  // as well.
  if (!deployment.debugCode) return children;
  return (
    <>
      {Injector.provide(SettingStore).isDebug && (
        <TapEffectBtn onTap={() => void openDebugPage()}>Debug Page</TapEffectBtn>
      )}
      <TestButtonWidget force onTap={() => void askForCode()}>
        {children}
      </TestButtonWidget>
    </>
  );
});

const openDebugPage = () => Injector.provide(RouteUtils).push(routePaths.debug.path());

async function askForCode(): Promise<void> {
  // The dialog's result doesn't carry the text, so the field's handler keeps it in this variable,
  // which lasts for one question.
  let code = "";
  const field = (
    <label>
      Password
      <input
        type="password"
        className="debug-field"
        placeholder="Enter Your Password"
        onInput={(event) => {
          code = event.currentTarget.value;
        }}
      />
    </label>
  );
  const options = { content: field, positiveText: "enter", barrierDismissible: false };
  const entered = await DialogUtils.showSimpleAlertDialog("Debug Mode", options);
  // The match is exact, including case and spaces. A dismissed dialog or a different code ends
  // here without a message.
  if (entered && code === deployment.debugCode) await openDebugPage();
}
