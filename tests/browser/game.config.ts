import game from "../../vite.config";

/** Packed texts take most of the time that a build does, and nobody looks up the places of errors in it. */
const leftOut = new Set(["packed", "source-maps"]);

/** The game as the tests need it. */
export default {
  ...game,
  plugins: game.plugins?.filter((plugin) => !(plugin && "name" in plugin && leftOut.has(plugin.name))),
};
