import { inject } from "vitest";
import type { ServedGame, Settings } from "./build-game";

/** The game built with these settings. All tests share one build, which starts when the first test needs it. */
export async function gameWith(settings: Settings): Promise<Pick<ServedGame, "address" | "folder">> {
  const answer = await fetch(inject("builder"), { method: "POST", body: JSON.stringify(settings) });
  if (!answer.ok) throw new Error(await answer.text());
  return answer.json();
}

export const testersCode = "123456";

/** The game with the testers' tools. */
export const testersGame = () => gameWith({ VITE_DEBUG_CODE: testersCode });
