/*
 * Compiles and runs the TypeScript file named on the command line.
 */
import { importTypescript } from "./import-typescript.mjs";

/**
 * Removing the name leaves the script its own arguments from index 2.
 */
const [script] = process.argv.splice(2, 1);
await importTypescript(script);
