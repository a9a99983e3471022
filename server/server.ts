import { openBackend } from "./open-backend";

const port = Number(process.env.PORT || 8080);
const backend = await openBackend();
console.log(`The server listens on ${await backend.listen({ port, host: "::" })}`);
// Calls that have begun are answered first.
for (const signal of ["SIGTERM", "SIGINT"]) process.once(signal, () => void backend.close());
