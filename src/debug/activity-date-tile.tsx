/*
 * Shows the date that the activity takes as today and lets a tester pick or clear it. Both ways go
 * through `change`, which stores the date in the debug store and then starts the activity
 * controller again; `undefined` means device time.
 */
import { runInAction } from "mobx";
import { observer } from "mobx-react-lite";
import { provideActivityController } from "../activity/provide-activity-controller";
import { DateTimeUtils } from "../base/calendar";
import { systemClock } from "../base/clock";
import { DebugTile, TileText } from "./debug-list";
import { provideDebugStore } from "./debug-store";

/** In milliseconds: how far the date picker reaches in both directions. */
const reach = 500 * 24 * 60 * 60_000;

/** Lets the weekly event use another date as today, until that is cleared. */
export const ActivityDateTile = observer(() => {
  const debug = provideDebugStore();
  const date = debug.activityDebugDate;
  // The limits move along with the chosen date, so several picks can lead further than `reach`
  // from today.
  const middle = date ?? systemClock.now();
  const change = (date: number | undefined) => {
    // The date is stored before `initForTest` is called, so the restart already finds the new one.
    runInAction(() => {
      debug.activityDebugDate = date;
    });
    void provideActivityController().initForTest();
  };
  return (
    <>
      <label className="debug-tile debug-date">
        <TileText
          label="Activity date"
          value={date === undefined ? "device time" : DateTimeUtils.yyyyMMddDateFormat(date)}
        />
        <input
          type="date"
          value={date === undefined ? "" : DateTimeUtils.yyyyMMddDateFormat(date)}
          min={DateTimeUtils.yyyyMMddDateFormat(middle - reach)}
          max={DateTimeUtils.yyyyMMddDateFormat(middle + reach)}
          onClick={({ currentTarget }) => currentTarget.showPicker()}
          onChange={({ currentTarget: { value, validity } }) => {
            // Dates outside the limits are ignored, while an emptied field is valid and clears the
            // date. The added time makes it local midnight; a bare date would be read as UTC,
            // which is still the day before in America.
            if (validity.valid) change(value ? new Date(`${value}T00:00`).getTime() : undefined);
          }}
        />
      </label>
      {date !== undefined && (
        <DebugTile label="Return the activity to device time" onTap={() => change(undefined)} />
      )}
    </>
  );
});
