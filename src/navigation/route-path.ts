type RouteQuery = Readonly<Record<string, string>>;

/** One page's place in the app's addresses, with at most one part that varies: "/challenge/v2/:date". */
export class RoutePath {
  constructor(
    readonly base: string,
    readonly segment?: string,
  ) {}

  path(query: RouteQuery = {}, segmentPath = ""): string {
    const path = this.segment ? `${this.base}/${encodeURIComponent(segmentPath)}` : this.base;
    const pairs = new URLSearchParams(query).toString();
    return pairs ? `${path}?${pairs}` : path;
  }

  /** The parameters of an address that is this page's, or undefined for another page's. */
  match(address: string): RouteParameters | undefined {
    const { pathname, searchParams } = new URL(address, "app:/");
    const parameters = new Map<string, string>();
    // The first of several values of one name counts.
    for (const [name, value] of searchParams) if (!parameters.has(name)) parameters.set(name, value);
    if (!this.segment) return pathname === this.base ? parameters : undefined;
    const segment = pathname.startsWith(`${this.base}/`) ? pathname.slice(this.base.length + 1) : "";
    if (!segment || segment.includes("/")) return undefined;
    return parameters.set(this.segment, decodeURIComponent(segment));
  }
}

export type RouteParameters = ReadonlyMap<string, string>;
