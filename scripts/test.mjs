import {
  findChromium,
  installOldestChromium,
  installPackages,
  installSystemPackages,
  run,
  runTogether,
} from "./setup.mjs";

const npm = (script, ...parameters) => ["npm", "run", "--silent", script, "--", ...parameters];

const system = installSystemPackages();
installPackages();
await system;
process.env.CHROMIUM = findChromium();
const oldest = installOldestChromium();
await runTogether(npm("check"), npm("unit", "--reporter=minimal"), npm("build"));
process.env.GAME = "dist";
if (oldest) process.env.OLDEST_CHROMIUM = oldest;
run(...npm("browser-tests", "--reporter=minimal"));
