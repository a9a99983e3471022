/*
 * Runs the phone script for the chosen platform, after installing the packages that compiling and
 * running it need.
 */
import { importTypescript } from "./import-typescript.mjs";
import { giveUp, installPackages } from "./setup.mjs";

const [, , platform] = process.argv;
if (platform !== "android" && platform !== "ios") {
  giveUp("Choose a platform: npm run phone -- android, or npm run phone -- ios");
}
installPackages();
installPackages("phone");
const { phone } = await importTypescript("phone/phone.ts");
await phone(platform);
