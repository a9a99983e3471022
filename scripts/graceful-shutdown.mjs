import { once } from "node:events";

/** In milliseconds. Containers are killed ten seconds after they are told to stop. */
const timeouts = { calls: 5000, all: 8000 };

/** Ends the process on SIGTERM and SIGINT: it finishes the current calls first, and calls `close` last. */
export function shutDownGracefully(server, close) {
  const end = async () => {
    setTimeout(() => process.exit(1), timeouts.all);
    setTimeout(() => server.closeAllConnections(), timeouts.calls);
    // Clients disconnect after their answer, so that they don't send another call that would be lost.
    server.prependListener("request", (_, response) => response.setHeader("Connection", "close"));
    setInterval(() => server.closeIdleConnections(), 50);
    await once(server.close(), "close");
    await close();
    process.exit();
  };
  for (const signal of ["SIGTERM", "SIGINT"]) process.once(signal, end);
}
