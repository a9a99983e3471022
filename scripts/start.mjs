import { networkInterfaces } from "node:os";
import { serve } from "./serve.mjs";
import { installPackages, run } from "./setup.mjs";

installPackages();
run("npm", "run", "--silent", "build");

const port = Number(process.env.PORT ?? 8080);
await serve("dist", port);

console.log(`\nThe game is on http://localhost:${port}`);
const phone = Object.values(networkInterfaces())
  .flat()
  .find((address) => address?.family === "IPv4" && !address.internal);
if (phone) console.log(`On a phone in the same network: http://${phone.address}:${port}`);
