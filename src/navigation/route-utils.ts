import type { ReactNode } from "react";
import type { ReportError } from "../base/report-error";
import { Log } from "../reporting/log";
import type { RouteParameters, RoutePath } from "./route-path";
import type { RouteRequest, RouteStore } from "./route-store";

/** An entry of the app's route table. */
export interface Route {
  readonly path: RoutePath;
  readonly page: (parameters: RouteParameters) => ReactNode;
  /** Loads the page's code. Returns `undefined` if that is loaded already. */
  readonly load?: () => Promise<void> | undefined;
  readonly mayPop?: RouteRequest["mayPop"];
  /** Whether a link from outside may open the page. By default, any link may. */
  readonly acceptsLink?: (parameters: RouteParameters) => boolean | Promise<boolean>;
}

interface Match {
  readonly route: Route;
  readonly parameters: RouteParameters;
}

/** Opens pages by their addresses, for the app itself and for links from outside. */
export class RouteUtils {
  /** The address that the player requested last, while its code is loading. */
  private requested = "";

  constructor(
    private readonly table: readonly Route[],
    private readonly routes: RouteStore,
    private readonly reportError: ReportError,
  ) {}

  /**
   * Resolves when the page is closed. An unknown address opens nothing. A page that is open already is replaced, since
   * two would save the same game. Home is always at the bottom: opening it closes everything else.
   */
  async push(address: string): Promise<void> {
    const found = this.find(address);
    if (!found) return;
    this.requested = address;
    const { top } = this.routes;
    // The first page is home, whose code loads only when it is visible.
    const loading = top && found.route.load?.();
    // While the app starts, there is no visible page on which the player could wait.
    if (!loading || !top.hasReached("entering")) return this.open(address, found);
    // The player may have tapped twice, or somewhere else.
    return this.routes.openWhenReady(loading, () => this.requested === address && this.open(address, found));
  }

  /** Loads the code of a page that the player may open soon. */
  async preload(address: string): Promise<void> {
    await this.find(address)?.route.load?.();
  }

  /** Closes the top page or dialog, but never the last page. */
  pop(): void {
    if (this.routes.stack.length > 1) this.routes.pop();
  }

  /** Opens a link from outside. */
  async dispatchUri(uri: string): Promise<void> {
    // Don't log parameters, which may be private.
    const [path] = uri.split(/[?#]/, 1);
    Log.i(`onLink ${path}`, "Routes");
    try {
      const { pathname, search } = new URL(uri, "app:/");
      // A path that starts with two slashes would be parsed as another site.
      const address = pathname.replace(/^\/+/, "/") + search;
      const found = this.find(address);
      if (found && (await found.route.acceptsLink?.(found.parameters)) !== false) await this.push(address);
    } catch (error) {
      this.reportError(error, `open uri error ${path}`);
    }
  }

  private open(address: string, { route, parameters }: Match): Promise<void> | undefined {
    this.requested = "";
    const open = this.routes.stack.find((entry) => entry.isSamePath(address));
    if (open && open === this.routes.stack[0]) {
      this.routes.returnTo(open);
      return undefined;
    }
    return this.routes.push(
      {
        name: address,
        content: route.page(parameters),
        transition: { name: "page", milliseconds: 350 },
        mayPop: route.mayPop,
      },
      open,
    );
  }

  private find(address: string): Match | undefined {
    for (const route of this.table) {
      const parameters = route.path.match(address);
      if (parameters) return { route, parameters };
    }
    return undefined;
  }
}
