import { once } from "node:events";
import type { AddressInfo } from "node:net";
import { shutDownGracefully } from "../scripts/graceful-shutdown.mjs";
import { checkSettings } from "../scripts/settings.mjs";
import { giveUp } from "../scripts/setup.mjs";
import { openBackend } from "./open-backend";

async function start() {
  const backend = await openBackend();
  await backend.ready();
  // Without a host, it listens on all IPv4 and IPv6 addresses of the machine.
  await once(backend.server.listen(Number(process.env.PORT || 8080)), "listening");
  return backend;
}

checkSettings(process.env);
// The service manager will restart it over and over, so log only one sentence each time.
const backend = await start().catch(({ message }) => giveUp(message));
console.log(`The server listens on port ${(backend.server.address() as AddressInfo).port}`);
shutDownGracefully(backend.server, () => backend.close());
