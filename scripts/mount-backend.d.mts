/*
 * Gives TypeScript the signature of mountBackend, which is written in JavaScript.
 */
import type { Server } from "node:http";

export declare function mountBackend(server: Server): Promise<void>;
