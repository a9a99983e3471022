import { DateTimeUtils, type Moment } from "../../base/calendar";
import { routePaths } from "../../navigation/route-paths";

/** The address of a day's challenge. */
export const challengeAddress = (day: Moment): string =>
  routePaths.challenge.path({}, `${DateTimeUtils.yyyyMMddNum(day)}`);
