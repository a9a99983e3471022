/** Renders everything that has changed into public/, and puts all pictures on one contact sheet. */
import { mkdir } from "node:fs/promises";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { drawContactSheet } from "./contact-sheet.mjs";
import { renderFonts } from "./fonts.mjs";
import { renderLevels } from "./levels/index.mjs";
import { render as renderAnimations } from "./lottie/index.mjs";
import { listFlags } from "./pictures/flags.mjs";
import { listPlantPacks } from "./plants/index.mjs";
import { renderPictures } from "./render-pictures.mjs";
import { render as renderSounds } from "./sounds/index.mjs";

const art = dirname(fileURLToPath(import.meta.url));
const publicFolder = join(art, "..", "public");
const sheets = join(art, "..", ".cache");
const outputFolder = join(publicFolder, "assets");
const log = console.log;

await renderPictures({ publicFolder, ledgerFile: join(art, "rendered.json"), log });
await renderFonts({ outputFolder, log });
await renderAnimations({ outputFolder, log });
await renderSounds({ outputFolder, log });
await renderLevels({ outputFolder, packList: join(art, "..", "src", "jigsaw", "asset-packs.json"), log });
await listPlantPacks(join(art, "..", "src", "activity", "activity-packs.json"));
await listFlags(join(art, "..", "src", "ranking", "country-list.json"));
await mkdir(sheets, { recursive: true });
await drawContactSheet(publicFolder, join(sheets, "contact-sheet.webp"));
