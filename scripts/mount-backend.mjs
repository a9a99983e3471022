import { setTimeout as wait } from "node:timers/promises";
import { importTypescript } from "./import-typescript.mjs";

const unavailable = '{"error":{"code":"unavailable","message":"The server has no database"}}';

/** In milliseconds. */
const retryDelay = 5000;

/**
 * Answers the backend's calls on the game's own port. Calls wait until the database is open. If it can't be opened, this
 * keeps trying, since the database may start later.
 */
export async function mountBackend(server) {
  const [sendFile] = server.listeners("request");
  let opening = openBackend();
  server.removeListener("request", sendFile);
  server.on("request", async (request, response) => {
    if (!/^\/((auth|device|leaderboard)\/api\/|health$)/.test(request.url)) {
      sendFile(request, response);
      return;
    }
    const backend = await opening;
    if (backend) backend.routing(request, response);
    else response.writeHead(503, { "Content-Type": "application/json" }).end(unavailable);
  });
  while (!(await opening)) {
    await wait(retryDelay);
    const again = openBackend();
    await again;
    opening = again;
  }
  return opening;
}

let code;
let lastReason = "";

async function openBackend() {
  try {
    code ??= importTypescript("server/open-backend.ts");
    const { openBackend } = await code;
    const backend = await openBackend();
    await backend.ready();
    return backend;
  } catch (error) {
    // Report each reason only once, however often it is tried.
    if (error.message !== lastReason) {
      console.error(`The game runs without accounts and leaderboards: ${error.message}`);
    }
    lastReason = error.message;
    return undefined;
  }
}
