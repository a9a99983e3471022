import { networkInterfaces } from "node:os";
import { endWhenTold } from "./end-when-told.mjs";
import { mountBackend } from "./mount-backend.mjs";
import { serve } from "./serve.mjs";
import { checkSettings } from "./settings.mjs";
import { giveUp, run } from "./setup.mjs";

checkSettings(process.env);
const wanted = process.env.PORT || "8080";
// First of all: nobody waits for a game that has no port.
const server = await serve("dist", Number(wanted)).catch(({ code }) =>
  giveUp(`Port ${wanted} can't be used (${code}). PORT names another one: PORT=8081 npm start`),
);
// Whoever ends npm ends the shell between it and the game, which doesn't pass the signal on.
const shell = process.ppid;
const watch = setInterval(() => {
  if (process.ppid === shell) return;
  clearInterval(watch);
  process.kill(process.pid, "SIGTERM");
}, 200);

run("npm", "run", "--silent", "build");

const { port } = server.address();
console.log(`The game is on http://localhost:${port}`);
const phone = Object.values(networkInterfaces())
  .flat()
  .find((address) => address?.family === "IPv4" && !address.internal);
if (phone) console.log(`On a phone in the same network: http://${phone.address}:${port}`);

// Behind the game: nobody waits for a database to play.
const backend = await mountBackend(server);
endWhenTold(server, () => backend.close());
