import { reaction } from "mobx";
import type { Cancel } from "../base/clock";
import type { Stage } from "./stage";

/**
 * Lets a view follow what it shows. It does so when the next frame begins: earlier, it would change in the middle of one
 * that still shows the past, and later, after some of it was drawn. The stage is the first of the view's.
 */
export const follow = (stage: Stage, shown: () => unknown, act: () => void): Cancel =>
  reaction(shown, () => stage.postpone(0, act));
