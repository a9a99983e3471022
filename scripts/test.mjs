import {
  findChromium,
  installOldestChromium,
  installPackages,
  installSystemPackages,
  runTogether,
} from "./setup.mjs";

const npm = (script, ...parameters) => ["npm", "run", "--silent", script, "--", ...parameters];

const system = installSystemPackages();
installPackages();
await system;
process.env.CHROMIUM = findChromium();
const oldest = installOldestChromium();
await runTogether(npm("check"), npm("build"));
process.env.GAME = "dist";
if (oldest) process.env.OLDEST_CHROMIUM = oldest;
// Both wait now and then, for a network or for what moves.
await runTogether(npm("unit", "--reporter=minimal"), npm("browser-tests", "--reporter=minimal"));
