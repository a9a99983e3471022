import { findChromium, installOldestChromium, installPackages, installPostgres, run } from "./setup.mjs";

installPackages();
const browsers = [findChromium(), installOldestChromium()].filter(Boolean);
installPostgres();
run("npm", "run", "--silent", "check");
run("npm", "run", "--silent", "unit", "--", "--reporter=minimal");
run("npm", "run", "--silent", "build");
process.env.GAME = "dist";
for (const browser of browsers) {
  process.env.CHROMIUM = browser;
  run("npm", "run", "--silent", "browser-tests", "--", "--reporter=minimal");
}
