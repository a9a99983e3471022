import { observer } from "mobx-react-lite";
import { type ReactNode, useState } from "react";
import { systemClock } from "../base/clock";
import { Injector } from "../base/injector";
import { SettingStore } from "../config/setting-store";
import { TapRun } from "./tap-run";

interface TestButtonWidgetProps {
  /** Works for everybody, not only in debug mode. */
  force?: boolean;
  onTap: () => void;
  children: ReactNode;
}

/** A hidden button for testers: many quick taps on something that doesn't look like a button. */
export const TestButtonWidget = observer(({ force = false, onTap, children }: TestButtonWidgetProps) => {
  const [run] = useState(() => new TapRun(systemClock));
  if (!force && !Injector.provide(SettingStore).isDebug) return children;
  return <span onClickCapture={() => run.tap() && onTap()}>{children}</span>;
});
