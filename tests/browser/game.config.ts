import game from "../../vite.config";

/** Compressing takes most of a build's time, and tests don't need source maps. */
const leftOut = new Set(["compressed", "source-maps"]);

/** The game's build for tests. */
export default {
  ...game,
  plugins: game.plugins?.filter((plugin) => !(plugin && "name" in plugin && leftOut.has(plugin.name))),
};
