/** An address in its parts, or nothing if it is none. The oldest browsers that play the game lack `URL.canParse`. */
export function parseUrl(address: string, base?: string): URL | undefined {
  try {
    return new URL(address, base);
  } catch {
    return undefined;
  }
}
