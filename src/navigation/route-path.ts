type RouteQuery = Readonly<Record<string, string>>;

/** The path of a page's address, with at most one variable segment at the end: "/challenge/v2/:date". */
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

  /** Returns the parameters of an address, or `undefined` if it belongs to another page. */
  match(address: string): RouteParameters | undefined {
    const { pathname, searchParams } = new URL(address, "app:/");
    const parameters = new Map<string, string>();
    // If a name occurs several times, its first value counts.
    for (const [name, value] of searchParams) if (!parameters.has(name)) parameters.set(name, value);
    if (!this.segment) return pathname === this.base ? parameters : undefined;
    const segment = pathname.startsWith(`${this.base}/`) ? pathname.slice(this.base.length + 1) : "";
    if (!segment || segment.includes("/")) return undefined;
    return parameters.set(this.segment, decodeURIComponent(segment));
  }
}

export type RouteParameters = ReadonlyMap<string, string>;
