import { createHash } from "node:crypto";
import type { Plugin, ResolvedConfig } from "vite";

/** Allows the built page to run only its own code. The development server needs more, and gets no policy. */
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

/** Where browsers load the cloud services' code from, and where it sends its reports. */
const firebase = {
  script: ["https://www.googletagmanager.com"],
  connect: [
    "https://*.googleapis.com",
    "https://*.google-analytics.com",
    "https://*.analytics.google.com",
    "https://www.googletagmanager.com",
  ],
};

/** Allows each site in the deployment's settings only for its purpose. */
export function policy(page: string, deployment: Readonly<Record<string, string | undefined>>): string {
  /** Hashes of the page's inline scripts or styles. */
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
  // Phone apps use native code for these services, and no foreign script may get access to that.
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
      // The remote configuration may name another site for packs.
      ...(deployment.VITE_REMOTE_CONFIG ? ["https:"] : []),
      ...cloud.connect,
    ].join(" "),
    // The policies contain an email address.
    ["frame-src 'self' mailto:", ...sites("VITE_POLICY_SITE")].join(" "),
    "manifest-src 'self'",
    "worker-src 'self'",
    "base-uri 'none'",
    "form-action 'none'",
  ].join("; ");
}
