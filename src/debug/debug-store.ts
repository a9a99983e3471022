import { action, observable, observableRef } from "mobx";
import { Injector } from "../base/injector";
import { testerOverrides } from "../config/tester-overrides";

/** What testers set for the running app. Nothing of it is stored: the next start knows none of it. */
export class DebugStore {
  @observable accessor isDifficultDebugMode = false;
  @observableRef accessor difficultCurve: { readonly name: string } | undefined;
  @observable accessor activityDebugDate: number | undefined;

  @action switchDifficultDebugMode(value: boolean): void {
    this.isDifficultDebugMode = value;
  }

  @action switchDifficultCurve(curve: { readonly name: string } | undefined): void {
    this.difficultCurve = curve;
  }
}

/** From the first time that a tool asks for it, the game follows it. */
export const provideDebugStore = (): DebugStore =>
  Injector.provideOnce(DebugStore, () => {
    const store = new DebugStore();
    testerOverrides.current = store;
    return store;
  });
