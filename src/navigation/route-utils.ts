import type { ReactNode } from "react";
import type { ReportError } from "../base/report-error";
import type { RouteParameters, RoutePath } from "./route-path";
import type { RouteRequest, RouteStore } from "./route-store";

/** One line of the app's route table. */
export interface Route {
  readonly path: RoutePath;
  readonly page: (parameters: RouteParameters) => ReactNode;
  /** Whether a link from outside may open the page; without it, any link may. */
  readonly acceptsLink?: (parameters: RouteParameters) => boolean | Promise<boolean>;
}

/** Opens pages by their addresses: for the app itself, and for links from outside. */
export class RouteUtils {
  constructor(
    private readonly table: readonly Route[],
    private readonly routes: RouteStore,
    private readonly reportError: ReportError,
  ) {}

  /**
   * Resolves with the value that the page is closed with. An address of no page opens nothing. No page is open
   * twice, for both would save the same game: the new one takes the place of the old one.
   */
  async push(address: string): Promise<unknown> {
    const request = this.request(address);
    const open = this.routes.stack.find((entry) => entry.isSamePath(address));
    return request && this.routes.push(request, open);
  }

  pop(result?: unknown): void {
    this.routes.pop(result);
  }

  /** Opens a link from outside. */
  async dispatchUri(uri: string): Promise<void> {
    try {
      const { pathname, search } = new URL(uri, "app:/");
      const found = this.find(pathname + search);
      if (found && (await found.route.acceptsLink?.(found.parameters)) !== false) {
        await this.push(pathname + search);
      }
    } catch (error) {
      this.reportError(error, `open uri error ${uri}`);
    }
  }

  private request(address: string): RouteRequest | undefined {
    const found = this.find(address);
    return (
      found && {
        name: address,
        content: found.route.page(found.parameters),
        transition: { name: "page", milliseconds: 350 },
      }
    );
  }

  private find(address: string): { route: Route; parameters: RouteParameters } | undefined {
    for (const route of this.table) {
      const parameters = route.path.match(address);
      if (parameters) return { route, parameters };
    }
    return undefined;
  }
}
