import { boolean, object, optional } from "valibot";
import { configRecord } from "../config-record";

export const TaskConfig = configRecord(
  "task_config",
  object({
    /** After a small prize, the luck wheel offers another turn for a video instead of doubling the prize. */
    retry: optional(boolean(), false),
  }),
);
