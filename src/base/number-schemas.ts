import { minValue, number, pipe, safeInteger } from "valibot";

export const whole = pipe(number(), safeInteger());
export const positive = pipe(whole, minValue(1));
export const count = pipe(whole, minValue(0));
/** A price in coins; 0 is free. */
export const price = count;
