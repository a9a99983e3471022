import type { AppPlugin } from "@capacitor/app";

/** Links from the platform: the phone's app links, or the address that the browser was opened with. */
export class PlatformLinks {
  constructor(
    private readonly app: Pick<AppPlugin, "addListener" | "getLaunchUrl">,
    private readonly pageAddress: string,
  ) {}

  /** Passes on the link that opened the app, and each one that arrives while it runs. */
  async listen(onLink: (link: string) => void): Promise<void> {
    const opensPage = leadsSomewhere(this.pageAddress);
    if (opensPage) onLink(this.pageAddress);
    let latest = "";
    await this.app.addListener("appUrlOpen", ({ url }) => {
      latest = url;
      onLink(url);
    });
    const launch = (await this.app.getLaunchUrl())?.url;
    // Some phones deliver the launching link both ways.
    if (!opensPage && launch && launch !== latest && leadsSomewhere(launch)) onLink(launch);
  }
}

/** False for the app's bare address. */
const leadsSomewhere = (link: string): boolean => new URL(link).pathname !== "/";
