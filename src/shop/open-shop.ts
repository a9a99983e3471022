import { Injector } from "../base/injector";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";

/** The shop as a page of its own, from which the player comes back to where they were. */
export const openShop = (query?: { readonly from: "fromBJ" }): void =>
  void Injector.provide(RouteUtils).push(routePaths.purchase.path(query));
