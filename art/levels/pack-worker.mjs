/*
 * Makes the pack that starts at level workerData and posts it back.
 */
import { parentPort, workerData } from "node:worker_threads";
import { makePack } from "./packs.mjs";

parentPort?.postMessage(makePack(workerData));
