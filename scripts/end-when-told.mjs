import { once } from "node:events";

/** In milliseconds. Containers are ended by force ten seconds after they were told to stop. */
const patience = { calls: 5000, all: 8000 };

/** Ends the process when it is told to stop: the calls that have begun are answered first, and `close` comes last. */
export function endWhenTold(server, close) {
  const end = async () => {
    setTimeout(() => process.exit(1), patience.all);
    setTimeout(() => server.closeAllConnections(), patience.calls);
    // Whoever is answered leaves, and doesn't lose another call with the connection.
    server.prependListener("request", (_, response) => response.setHeader("Connection", "close"));
    setInterval(() => server.closeIdleConnections(), 50);
    await once(server.close(), "close");
    await close();
    process.exit();
  };
  for (const signal of ["SIGTERM", "SIGINT"]) process.once(signal, end);
}
