/** In characters, however many units of text some of them take. */
const longestName = 20;

const forbidden = /[$#@!%^*=+,;~`:"?{}|[\]()\\/\p{Cc}]/u;

/** How many units of text before the caret are too many: the player has just typed them into a full field. */
export function surplusBefore(caret: number, typed: string): number {
  const surplus = Math.max(0, [...typed].length - longestName);
  const before = [...typed.slice(0, caret)];
  return before.slice(before.length - surplus).join("").length;
}

/** The name as others will see it; nothing where it isn't one. */
export function readNickname(typed: string): string | undefined {
  const name = [...typed].slice(0, longestName).join("").trim();
  return name && !forbidden.test(name) ? name : undefined;
}
