import { Reaction, when } from "mobx";
import {
  type FunctionComponent,
  memo,
  type ReactNode,
  useContext,
  useEffect,
  useReducer,
  useState,
} from "react";
import { later } from "../base/frames";
import { Injector } from "../base/injector";
import { OwnRoute } from "./navigator-view";
import { RouteStore } from "./route-store";

/**
 * An observer for pages that games lie on. Once its page is complete, it rests while that is covered, and shows what has
 * changed when it is seen again: else the frame in which the last piece of a game lands would also make home anew.
 */
export function restingObserver<Props extends object>(
  view: (props: Props) => ReactNode,
): FunctionComponent<Props> {
  return memo((props: Props) => {
    const entry = useContext(OwnRoute);
    const [, renew] = useReducer((count: number) => count + 1, 0);
    const [reads] = useState(() => {
      const routes = Injector.provide(RouteStore);
      const isAwake = () => !entry?.hasReached("entering") || !routes.isCovered(entry);
      const change = () => renew(undefined);
      return new Reaction("view", () => {
        if (isAwake()) change();
        else when(isAwake, () => later(change));
      });
    });
    useEffect(() => () => reads.dispose(), [reads]);
    return tracked(reads, () => view(props));
  });
}

/** MobX would keep an error to itself. */
function tracked<Result>(reads: Reaction, make: () => Result): Result {
  let end: () => Result = make;
  reads.track(() => {
    try {
      const result = make();
      end = () => result;
    } catch (error) {
      end = () => {
        throw error;
      };
    }
  });
  return end();
}
