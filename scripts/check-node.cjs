// Loaded first, on any version of Node: newer syntax would make an old one fail before it could say why.
const { node: running } = process.versions;
const needed = require("../package.json").engines.node.replace(">=", "");
if (running.localeCompare(needed, "en", { numeric: true }) < 0) {
  console.error(`The game needs Node.js ${needed} or newer. This is ${running}.`);
  process.exit(1);
}
