interface TextPiece<Token extends string> {
  text: string;
  /** Set for a highlighted piece: the token that it replaces. */
  token?: Token;
}

/** Splits a text at its tokens (`%block%`) and replaces them by the given words. */
export function highlightWords<Token extends string>(
  text: string,
  words: Readonly<Record<Token, string>>,
): TextPiece<Token>[] {
  const tokens = new RegExp(`%(${Object.keys(words).join("|")})%`);
  return text
    .split(tokens)
    .map((part, index) => (index % 2 ? { text: words[part as Token], token: part as Token } : { text: part }))
    .filter((piece) => piece.text !== "");
}

/** Joins lines with a space only after a Latin letter: some languages write words without spaces between them. */
export const onOneLine = (text: string): string =>
  text.replaceAll(/(\w?)\n/g, (_, letter: string) => letter && `${letter} `);
