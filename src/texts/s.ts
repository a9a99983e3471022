import { en } from "./catalogues/en";
import { language, type MessageKey } from "./language";

/** One argument for each placeholder of the English text, in the same order. */
type Arguments<Text extends string> = Text extends `${string}{${string}}${infer Rest}`
  ? [string | number, ...Arguments<Rest>]
  : [];

type Message<Text extends string> =
  Arguments<Text> extends [] ? string : (...values: Arguments<Text>) => string;

type Messages = { readonly [Key in MessageKey]: Message<(typeof en)[Key]> };

const placeholder = /\{(\w+)\}/g;

function message(key: MessageKey): () => unknown {
  const text = () => language.catalogue[key] ?? en[key];
  const names = [...en[key].matchAll(placeholder)].map(([, name]) => name);
  if (names.length === 0) return text;

  const fill = (...values: (string | number)[]) =>
    text().replace(placeholder, (_, name) => String(values[names.indexOf(name)]));
  return () => fill;
}

/**
 * Every text of the app in the current language: `S.cancel`, `S.game_round_level(3)`. MobX observers, like views and
 * canvases, update when the language changes.
 */
export const S = Object.defineProperties(
  {},
  Object.fromEntries(Object.keys(en).map((key) => [key, { get: message(key as MessageKey) }])),
) as Messages;
