import { createHash } from "node:crypto";
import type { Plugin, ResolvedConfig } from "vite";

/** The built page runs only what came with it. The development server needs more, and gets no policy. */
export function securityPolicy(): Plugin {
  let config: ResolvedConfig;
  return {
    name: "security-policy",
    apply: "build",
    configResolved(resolved) {
      config = resolved;
    },
    transformIndexHtml: {
      order: "post",
      handler: (page) => [
        {
          tag: "meta",
          attrs: { "http-equiv": "Content-Security-Policy", content: policy(page, config.env) },
          injectTo: "head-prepend",
        },
      ],
    },
  };
}

/** Where the cloud services' code for browsers comes from, and where it reports to. */
const firebase = {
  script: ["https://www.googletagmanager.com"],
  connect: [
    "https://*.googleapis.com",
    "https://*.google-analytics.com",
    "https://*.analytics.google.com",
    "https://www.googletagmanager.com",
  ],
};

/** Of other sites, the page may reach those that the deployment names, each for what it is there for. */
export function policy(page: string, deployment: Readonly<Record<string, string | undefined>>): string {
  /** What the page itself says between such tags. */
  const own = (tag: "script" | "style") =>
    Array.from(
      page.matchAll(new RegExp(`<${tag}>(.*?)</${tag}>`, "gs")),
      ([, text = ""]) => `'sha256-${createHash("sha256").update(text).digest("base64")}'`,
    );
  const sites = (...names: string[]) =>
    names.flatMap((name) => {
      const address = deployment[name] ?? "";
      return URL.canParse(address) ? [new URL(address).origin] : [];
    });
  // A phone's app reaches them by its own code, and no foreign script may come near that.
  const isPhone = deployment.VITE_FIREBASE === "phone";
  const cloud = deployment.VITE_FIREBASE && !isPhone ? firebase : { script: [], connect: [] };
  return [
    "default-src 'none'",
    ["script-src 'self'", ...own("script"), ...cloud.script].join(" "),
    ["style-src 'self'", ...own("style")].join(" "),
    "img-src 'self' blob: data:",
    "font-src 'self'",
    [
      "connect-src 'self'",
      ...sites("VITE_SERVER", "VITE_PACKS", "VITE_REMOTE_CONFIG"),
      // What is fetched from there may name yet another site for packs.
      ...(deployment.VITE_REMOTE_CONFIG ? ["https:"] : []),
      ...cloud.connect,
    ].join(" "),
    // The policies name an address for mails.
    ["frame-src 'self' mailto:", ...sites("VITE_POLICY_SITE")].join(" "),
    "manifest-src 'self'",
    "worker-src 'self'",
    "base-uri 'none'",
    "form-action 'none'",
  ].join("; ");
}
