import { boolean, object, optional } from "valibot";
import { configRecord } from "../config-record";

export const TaskConfig = configRecord(
  "task_config",
  object({
    /** A small prize of the luck wheel offers another turn for a video, in place of doubling. */
    retry: optional(boolean(), false),
  }),
);
