import type { ReactNode } from "react";
import type { ReportError } from "../base/report-error";
import { Log } from "../reporting/log";
import type { RouteParameters, RoutePath } from "./route-path";
import type { RouteRequest, RouteStore } from "./route-store";

/** One line of the app's route table. */
export interface Route {
  readonly path: RoutePath;
  readonly page: (parameters: RouteParameters) => ReactNode;
  /** Gets what the page needs before it can be shown; nothing where all is there. */
  readonly load?: () => Promise<void> | undefined;
  readonly mayPop?: RouteRequest["mayPop"];
  /** Whether a link from outside may open the page; without it, any link may. */
  readonly acceptsLink?: (parameters: RouteParameters) => boolean | Promise<boolean>;
}

interface Found {
  readonly route: Route;
  readonly parameters: RouteParameters;
}

/** Opens pages by their addresses: for the app itself, and for links from outside. */
export class RouteUtils {
  /** The page that the player asked for last. */
  private asked = "";

  constructor(
    private readonly table: readonly Route[],
    private readonly routes: RouteStore,
    private readonly reportError: ReportError,
  ) {}

  /**
   * Resolves when the page is closed. An address of no page opens nothing. No page is open twice, for both would save
   * the same game: the new one takes the place of the old one. Only home waits under all others, and the player comes
   * back to it.
   */
  async push(address: string): Promise<void> {
    const found = this.find(address);
    if (!found) return;
    this.asked = address;
    const { top } = this.routes;
    // Home's code comes only when home is seen.
    const loading = top && found.route.load?.();
    // A starting app has no page yet on which the player could wait.
    if (!loading || !top.hasReached("entering")) return this.open(address, found);
    // An impatient player may have tapped twice, or somewhere else.
    return this.routes.openWhenReady(loading, () => this.asked === address && this.open(address, found));
  }

  /** Fetches the code of a page that is about to be seen. */
  async preload(address: string): Promise<void> {
    await this.find(address)?.route.load?.();
  }

  /** Closes the page in front. The last one stays: without it there would be nothing at all. */
  pop(): void {
    if (this.routes.stack.length > 1) this.routes.pop();
  }

  /** Opens a link from outside. */
  async dispatchUri(uri: string): Promise<void> {
    // What follows the path may be meant for the app alone.
    const [path] = uri.split(/[?#]/, 1);
    Log.i(`onLink ${path}`, "Routes");
    try {
      const { pathname, search } = new URL(uri, "app:/");
      // With two strokes at its front, a path would name another site.
      const address = pathname.replace(/^\/+/, "/") + search;
      const found = this.find(address);
      if (found && (await found.route.acceptsLink?.(found.parameters)) !== false) await this.push(address);
    } catch (error) {
      this.reportError(error, `open uri error ${path}`);
    }
  }

  private open(address: string, { route, parameters }: Found): Promise<void> | undefined {
    this.asked = "";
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

  private find(address: string): Found | undefined {
    for (const route of this.table) {
      const parameters = route.path.match(address);
      if (parameters) return { route, parameters };
    }
    return undefined;
  }
}
