/**
 * Declares that phoneIcon returns one named icon as a string.
 */
export function phoneIcon(
  name: "whole" | "ground" | "emblem" | "shape" | "notification",
  pixels: number,
): string;
