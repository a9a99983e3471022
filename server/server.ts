import { once } from "node:events";
import type { AddressInfo } from "node:net";
import { endWhenTold } from "../scripts/end-when-told.mjs";
import { openBackend } from "./open-backend";

const backend = await openBackend();
await backend.ready();
// Without an address it listens on all that this machine has, be they of IPv6 or not.
await once(backend.server.listen(Number(process.env.PORT || 8080)), "listening");
console.log(`The server listens on port ${(backend.server.address() as AddressInfo).port}`);
endWhenTold(backend.server, () => backend.close());
