import game from "../../vite.config";

/** The game without its packed texts: they take most of the time that a build does. */
export default {
  ...game,
  plugins: game.plugins?.filter((plugin) => !(plugin && "name" in plugin && plugin.name === "packed")),
};
