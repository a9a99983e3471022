import type { Plugin, ResolvedConfig } from "vite";
import { checkSettings } from "../scripts/settings.mjs";

/** What a setting is for leaves the code of a build that lacks it. */
export function settings(): Plugin {
  let { env }: Pick<ResolvedConfig, "env"> = { env: {} };
  return {
    name: "settings",
    apply: "build",
    configResolved(config) {
      env = config.env;
      checkSettings(env);
    },
    transform: {
      filter: { id: /\/src\//, code: "import.meta.env.VITE_" },
      handler: (code) => ({
        code: code.replace(/import\.meta\.env\.(VITE_\w+)/g, (read, name) =>
          env[name] ? read : "undefined",
        ),
        map: null,
      }),
    },
  };
}
