import { Injector } from "../base/injector";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";

/** Opens the shop as a page on top of the current one. */
export const openShop = (query?: { readonly from: "fromBJ" }): void =>
  void Injector.provide(RouteUtils).push(routePaths.purchase.path(query));
