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
import { RouteContext } from "./navigator-view";
import { RouteStore } from "./route-store";

/**
 * An observer component that doesn't update while another page covers its own. Otherwise, the frame in which the last
 * piece of a game lands would also render home.
 */
export function pausingObserver<Props extends object>(
  view: (props: Props) => ReactNode,
): FunctionComponent<Props> {
  return memo((props: Props) => {
    const entry = useContext(RouteContext);
    const [, update] = useReducer((count: number) => count + 1, 0);
    const [reads] = useState(() => {
      const routes = Injector.provide(RouteStore);
      const isActive = () => !entry?.hasReached("entering") || !routes.isCovered(entry);
      const render = () => update(undefined);
      return new Reaction("view", () => {
        if (isActive()) render();
        else when(isActive, () => later(render));
      });
    });
    useEffect(() => () => reads.dispose(), [reads]);
    return tracked(reads, () => view(props));
  });
}

/** Rethrows errors of the view, which MobX would only log. */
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
