import { inject } from "vitest";
import type { ServedGame, Settings } from "./build-game";

/** The game of a deployment with these settings. It is built when a test first asks for it, once for all of them. */
export async function gameWith(settings: Settings): Promise<Pick<ServedGame, "address" | "folder">> {
  const answer = await fetch(inject("builder"), { method: "POST", body: JSON.stringify(settings) });
  if (!answer.ok) throw new Error(await answer.text());
  return answer.json();
}

export const testersCode = "123456";

/** With the testers' tools. */
export const testersGame = () => gameWith({ VITE_DEBUG_CODE: testersCode });
