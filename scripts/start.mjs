import { networkInterfaces } from "node:os";
import { shutDownGracefully } from "./graceful-shutdown.mjs";
import { mountBackend } from "./mount-backend.mjs";
import { serve } from "./serve.mjs";
import { checkSettings } from "./settings.mjs";
import { giveUp, run } from "./setup.mjs";

checkSettings(process.env);
const wanted = process.env.PORT || "8080";
// Before the build, which takes a while: the port may be in use.
const server = await serve("dist", Number(wanted)).catch(({ code }) =>
  giveUp(`Port ${wanted} can't be used (${code}). Set another one: PORT=8081 npm start`),
);
// npm runs this in a shell, which doesn't forward signals: when the shell is gone, npm has been stopped.
const shell = process.ppid;
const watch = setInterval(() => {
  if (process.ppid === shell) return;
  clearInterval(watch);
  process.kill(process.pid, "SIGTERM");
}, 200);

run("npm", "run", "--silent", "build");

const { port } = server.address();
console.log(`The game is running on http://localhost:${port}`);
const phone = Object.values(networkInterfaces())
  .flat()
  .find((address) => address?.family === "IPv4" && !address.internal);
if (phone) console.log(`On a phone on the same network: http://${phone.address}:${port}`);

// Last, so that players don't have to wait for the database.
const backend = await mountBackend(server);
shutDownGracefully(server, () => backend.close());
