/*
 * Checks how tracks move between keys, and how exactly curves are measured.
 */
import { expect, test } from "vitest";
import { lengthOf } from "./lottie-outline";
import { readTrack } from "./lottie-track";

test("a property is constant before its first key, follows its curves between keys, and stays constant after the last", () => {
  const track = readTrack({
    k: [
      { t: 10, s: [0, 100], o: { x: 0.33, y: 0 }, i: { x: 0.67, y: 1 } },
      { t: 20, s: [10, 100], h: 1 },
      { t: 30, s: [50, 0] },
    ],
  });
  const at = (frame: number) => track(frame).map((value) => Math.round(value * 100) / 100);

  expect(at(0)).toEqual([0, 100]);
  expect(at(15)).toEqual([5, 100]);
  // A fifth of the way would be 2 at constant speed, but the curve starts slowly.
  expect(at(12)[0]).toBeLessThan(2);
  // The key at 20 holds its values until the next one.
  expect(at(29.9)).toEqual([10, 100]);
  expect(at(30)).toEqual([50, 0]);
  expect(at(99)).toEqual([50, 0]);
});

test("the measured length of a curve is right", () => {
  // The usual handle length for a quarter circle, here with radius 100, so the expected length is
  // about 157.
  const bend = 0.5523 * 100;
  const quarterCircle = {
    v: [[100, 0] as [number, number], [0, 100] as [number, number]],
    i: [[0, 0] as [number, number], [bend, 0] as [number, number]],
    o: [[0, bend] as [number, number], [0, 0] as [number, number]],
    c: false,
  };
  expect(lengthOf(quarterCircle)).toBeCloseTo(50 * Math.PI, 0);
});
