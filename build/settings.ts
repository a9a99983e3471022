import type { Plugin, ResolvedConfig } from "vite";

/** Whoever is told of the players. They have to know, so there must be policies to agree to. */
const informed = /^VITE_(FIREBASE|SOCIAL_APP_ID|ATTRIBUTION_.*)$/;

/** What a setting is for leaves the code of a build that lacks it. */
export function settings(): Plugin {
  let { env }: Pick<ResolvedConfig, "env"> = { env: {} };
  return {
    name: "settings",
    apply: "build",
    configResolved(config) {
      env = config.env;
      const needsPolicies = Object.keys(env).find((name) => informed.test(name) && env[name]);
      if (needsPolicies && !env.VITE_POLICY_SITE)
        throw new Error(
          `${needsPolicies} needs VITE_POLICY_SITE: nothing is reported before players have agreed`,
        );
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
