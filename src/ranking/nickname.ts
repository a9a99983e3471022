/** In characters, not UTF-16 units. */
const longestName = 20;

const forbidden = /[$#@!%^*=+,;~`:"?{}|[\]()\\/\p{Cc}]/u;

/** The number of UTF-16 units before the caret that exceed the limit: they were just typed into a full field. */
export function surplusBefore(caret: number, typed: string): number {
  const surplus = Math.max(0, [...typed].length - longestName);
  const before = [...typed.slice(0, caret)];
  return before.slice(before.length - surplus).join("").length;
}

/** Returns the name as others will see it, or `undefined` if it isn't valid. */
export function readNickname(typed: string): string | undefined {
  const name = [...typed].slice(0, longestName).join("").trim();
  return name && !forbidden.test(name) ? name : undefined;
}
