import { array, looseObject, parse, string } from "valibot";
import { activity, type BAActivity, guideActivityId } from "./activity";

/** In public/. */
export const activityListPath = "assets/raw/block_activity_list_202303091417.json";

/** Only ids are checked here; an activity is parsed in full when it is played. */
const activityList = array(looseObject({ id: string() }));

/** The activities that come with the app: the guide, and those that take turns. */
export class ActivityList {
  /** In the order of their turns. */
  readonly ids: readonly string[];
  private readonly entries: ReadonlyMap<string, unknown>;

  constructor(json: unknown) {
    this.entries = new Map(parse(activityList, json).map((entry) => [entry.id, entry]));
    this.ids = [...this.entries.keys()].filter((id) => id !== guideActivityId);
  }

  get guide(): BAActivity | undefined {
    return this.read(guideActivityId);
  }

  /** Returns `undefined` if the index is out of range. */
  at(index: number): BAActivity | undefined {
    return this.read(this.ids[index]);
  }

  private read(id: string | undefined): BAActivity | undefined {
    const entry = id !== undefined && this.entries.get(id);
    return entry ? parse(activity, entry) : undefined;
  }
}
