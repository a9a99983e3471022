import { integer, minValue, number, pipe } from "valibot";

export const whole = pipe(number(), integer());
export const positive = pipe(whole, minValue(1));
/** A price in coins; 0 is free. */
export const price = pipe(whole, minValue(0));
