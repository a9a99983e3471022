interface TextPiece<Token extends string> {
  text: string;
  /** Set for a highlighted piece: the token whose place it took. */
  token?: Token;
}

/** Splits a text at its tokens (`%block%`) and puts the given words in their places. */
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

/** Some languages write their words without blanks. Of the others, some have none where a line ends. */
export const onOneLine = (text: string): string =>
  text.replaceAll(/(\w?)\n/g, (_, letter: string) => letter && `${letter} `);
