import { action, observable, observableRef } from "mobx";

/** What testers set for the running app. Nothing of it is stored: the next start knows none of it. */
export class DebugStore {
  /** Shows on the classic game's last page how its pieces were dealt. */
  @observable accessor isDifficultDebugMode = false;
  /** What endless games are dealt by in the place of what players get. */
  @observableRef accessor difficultCurve: { readonly name: string } | undefined;
  /** What the weekly event takes for now, in milliseconds since the epoch. */
  @observable accessor activityDebugDate: number | undefined;

  @action switchDifficultDebugMode(value: boolean): void {
    this.isDifficultDebugMode = value;
  }

  @action switchDifficultCurve(curve: { readonly name: string } | undefined): void {
    this.difficultCurve = curve;
  }
}
