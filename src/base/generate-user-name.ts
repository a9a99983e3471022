import { type Random, randomInt, shuffled } from "./random";

/** A name for a player who hasn't chosen one: "player_" and six letters in mixed case. */
export function generateUserName(random: Random): string {
  const small = randomInt(random, 7);
  const letters = Array.from({ length: 6 }, (_, at) => {
    const letter = String.fromCharCode(97 + randomInt(random, 26));
    return at < small ? letter : letter.toUpperCase();
  });
  return `player_${shuffled(random, letters).join("")}`;
}
