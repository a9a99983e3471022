/** The folders of src/ from the ground up. A folder imports only from itself and from the floors below its own. */
export const floors = [
  ["base"],
  ["device"],
  ["storage", "texts"],
  ["reporting"],
  ["config", "navigation", "economy"],
  ["skins", "feedback", "downloads", "backend"],
  ["canvas"],
  ["kit"],
  ["player", "ads"],
  ["puzzle", "shop"],
  ["home"],
  ["daily", "ranking"],
  ["classic", "jigsaw"],
  ["endless", "tutorial"],
  ["challenge", "activity"],
  ["app"],
];
