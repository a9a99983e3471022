import { highlightWords } from "../texts/highlight-words";

/** A text whose tokens are replaced by highlighted words. */
export const Highlighted = ({ text, words }: { text: string; words: Readonly<Record<string, string>> }) =>
  highlightWords(text, words).map(({ text, token }, index) =>
    token ? <em key={index}>{text}</em> : <span key={index}>{text}</span>,
  );
