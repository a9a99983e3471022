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
  /** A link that came before the home screen stood. The latest one counts. */
  private pendingUri: string | undefined;
  private homeStands = false;

  constructor(
    private readonly table: readonly Route[],
    private readonly routes: RouteStore,
    private readonly reportError: ReportError,
  ) {}

  /** Resolves with the value that the page is closed with. An address of no page opens nothing. */
  async push(address: string): Promise<unknown> {
    const request = this.request(address);
    return request && this.routes.push(request);
  }

  /** The page becomes the only one. */
  async replaceAll(address: string): Promise<unknown> {
    const request = this.request(address);
    return request && this.routes.replaceAll(request);
  }

  pop(result?: unknown): void {
    this.routes.pop(result);
  }

  /** Opens a link from outside, now or as soon as the home screen stands. */
  dispatchUri(uri: string): void {
    if (this.homeStands) void this.openUri(uri);
    else this.pendingUri = uri;
  }

  /** The home screen calls this once it is built. */
  homeIsUp(): void {
    this.homeStands = true;
    const uri = this.pendingUri;
    this.pendingUri = undefined;
    if (uri !== undefined) void this.openUri(uri);
  }

  private async openUri(uri: string): Promise<void> {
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
