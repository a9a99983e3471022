import type { Plugin, ResolvedConfig } from "vite";
import { checkSettings } from "../scripts/settings.mjs";

/** Replaces settings that aren't set with `undefined`, so that the build drops the code that needs them. */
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
