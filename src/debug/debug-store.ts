import { action, observable, observableRef } from "mobx";
import { Injector } from "../base/injector";
import { testerOverrides } from "../config/tester-overrides";

/** Testers' settings for the running app. They aren't stored, and are gone after a restart. */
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

/** The game uses the testers' settings once a tool has first requested this store. */
export const provideDebugStore = (): DebugStore =>
  Injector.provideOnce(DebugStore, () => {
    const store = new DebugStore();
    testerOverrides.current = store;
    return store;
  });
