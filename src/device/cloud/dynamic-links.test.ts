/*
 * Checks which links `PlatformLinks` passes on, with a fake app plugin in place of the phone's.
 * Cases without `at` use a bare address, which leads nowhere, and those without `launch` have an
 * empty launch link.
 */
import { expect, test } from "vitest";
import { PlatformLinks } from "./dynamic-links";

test.each([
  { at: "https://play.example/endless?first=true", opened: ["https://play.example/endless?first=true"] },
  { at: "https://play.example/?source=home", opened: [] },
  { launch: "https://play.example/theme", opened: ["https://play.example/theme"] },
  { launch: "https://play.example/theme", delivered: true, opened: ["https://play.example/theme"] },
])("opened at $at by $launch", async ({ at = "https://localhost/", launch = "", delivered, opened }) => {
  const links: string[] = [];
  const app = {
    async addListener(_: string, listener: (event: { url: string }) => void) {
      // Delivers the link while the listener is being added, so before `getLaunchUrl` is asked.
      // The launch link then equals the latest one and must not be passed on twice.
      if (delivered) listener({ url: launch });
      return { remove: async () => {} };
    },
    getLaunchUrl: async () => ({ url: launch }),
  };
  await new PlatformLinks(app as never, at).listen((link) => links.push(link));
  expect(links).toEqual(opened);
});
