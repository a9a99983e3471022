/** In characters, however many units of text some of them take. */
const longestName = 20;

const forbidden = /[$#@!%^*=+,;~`:"?{}|[\]()\\/\p{Cc}]/u;

export const shortened = (typed: string): string => [...typed].slice(0, longestName).join("");

/** The name as others will see it; nothing where it isn't one. */
export function readNickname(typed: string): string | undefined {
  const name = shortened(typed).trim();
  return name && !forbidden.test(name) ? name : undefined;
}
