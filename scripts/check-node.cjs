// Loaded before all else, on any Node: what an old one can't read would end it before it could say why.
const { node: running } = process.versions;
const needed = require("../package.json").engines.node.replace(">=", "");
if (running.localeCompare(needed, "en", { numeric: true }) < 0) {
  console.error(`The game needs Node.js ${needed} or a newer one. This is ${running}.`);
  process.exit(1);
}
