import type { GameServices } from "../../classic/game-services";

let hasBegun = false;

/** Makes a player's first moves smooth, in whichever game they can begin now. Once is enough for all that follow. */
export async function warmUp(services: GameServices): Promise<void> {
  if (hasBegun) return;
  hasBegun = true;
  const { rehearse } = await import("./rehearse");
  await rehearse(services);
}
