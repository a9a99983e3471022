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
          attrs: {
            "http-equiv": "Content-Security-Policy",
            content: policy(page, config.env.VITE_REMOTE_CONFIG),
          },
          injectTo: "head-prepend",
        },
      ],
    },
  };
}

function policy(page: string, remoteConfig = ""): string {
  const styles = [...page.matchAll(/<style>(.*?)<\/style>/gs)].map(
    ([, style = ""]) => `'sha256-${createHash("sha256").update(style).digest("base64")}'`,
  );
  const otherSite = URL.canParse(remoteConfig) ? [new URL(remoteConfig).origin] : [];
  return [
    "default-src 'none'",
    "script-src 'self'",
    ["style-src 'self'", ...styles].join(" "),
    "img-src 'self' blob: data:",
    "font-src 'self'",
    ["connect-src 'self'", ...otherSite].join(" "),
    "manifest-src 'self'",
    "worker-src 'self'",
    "base-uri 'none'",
    "form-action 'none'",
  ].join("; ");
}
