/*
 * Prepares the machine, then runs the checks with the build, and after them both test suites,
 * which get their browsers and the built folder through environment variables.
 */
import {
  findChromium,
  installOldestChromium,
  installPackages,
  installSystemPackages,
  runTogether,
} from "./setup.mjs";

const npm = (script, ...parameters) => ["npm", "run", "--silent", script, "--", ...parameters];

/**
 * Runs apt in its own process while `installPackages` blocks this one.
 */
const system = installSystemPackages();
installPackages();
await system;
process.env.CHROMIUM = findChromium();
const oldest = installOldestChromium();
await runTogether(npm("check"), npm("build"));
process.env.GAME = "dist";
if (oldest) process.env.OLDEST_CHROMIUM = oldest;
// In parallel, since both spend time waiting.
await runTogether(npm("unit", "--reporter=minimal"), npm("browser-tests", "--reporter=minimal"));
