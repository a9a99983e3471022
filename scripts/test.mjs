import { findChromium, installPackages, installPostgres, run } from "./setup.mjs";

installPackages();
process.env.CHROMIUM = findChromium();
installPostgres();
run("npm", "run", "--silent", "check");
run("npm", "run", "--silent", "unit", "--", "--reporter=minimal");
run("npm", "run", "--silent", "build");
run("npm", "run", "--silent", "browser-tests", "--", "--reporter=minimal");
