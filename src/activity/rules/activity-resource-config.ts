import {
  array,
  type InferOutput,
  minLength,
  object,
  optional,
  picklist,
  pipe,
  record,
  regex,
  string,
} from "valibot";
import { positive } from "../../base/number-schemas";
import packs from "../activity-packs.json";

/** The file config.json of an activity's pack. */
export const activityResourceConfig = object({
  /** The plant after each number of finished groups. */
  stuffStates: pipe(array(object({ type: optional(picklist(["image"])), path: string() })), minLength(1)),
  title: string(),
  /** The title by locale. */
  trans: record(string(), string()),
});

export type ActivityResourceConfig = InferOutput<typeof activityResourceConfig>;

/** The packs by activity. */
export const ActivityResConfig = {
  key: "activity_res",
  // A pack's id is the name of its folder.
  schema: record(string(), object({ id: pipe(string(), regex(/^[\w-]+$/)), length: positive })),
  fallback: packs as Record<string, { id: string; length: number }>,
};

export const getTitleLocale = ({ title, trans }: ActivityResourceConfig, locale: string): string =>
  trans[locale] ?? title;

/** If there are fewer pictures than groups, the last one is used for the rest. */
export const getStuffItem = ({ stuffStates }: ActivityResourceConfig, finishedGroups: number) =>
  stuffStates[finishedGroups] ?? stuffStates.at(-1);
