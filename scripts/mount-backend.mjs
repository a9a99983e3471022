import { importTypescript } from "./import-typescript.mjs";

const unavailable = '{"error":{"code":"unavailable","message":"The server has no database"}}';

/** Answers the backend's calls on the game's own port. Those that come before its database is open wait for it. */
export async function mountBackend(server) {
  const [sendFile] = server.listeners("request");
  const opening = openBackend();
  server.removeListener("request", sendFile);
  server.on("request", async (request, response) => {
    if (!/^\/(auth|device|leaderboard)\/api\//.test(request.url)) {
      sendFile(request, response);
      return;
    }
    const backend = await opening;
    if (backend) backend.routing(request, response);
    else response.writeHead(503, { "Content-Type": "application/json" }).end(unavailable);
  });
  await opening;
}

async function openBackend() {
  try {
    const { openBackend } = await importTypescript("server/open-backend.ts");
    const backend = await openBackend();
    await backend.ready();
    return backend;
  } catch (error) {
    console.error(`The game runs without accounts and leaderboards: ${error.message}`);
    return undefined;
  }
}
