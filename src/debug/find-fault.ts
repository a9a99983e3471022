import { type GenericSchema, ValiError } from "valibot";
import { parseObject } from "../base/parse-object";
import { configRecords, parseConfig } from "../config/config-record";

const isObject = (text: string) => text.trimStart().startsWith("{");
const isWhole = (text: string) => /^-?\d+$/.test(text);

/**
 * Returns why the game can't read a new value, or `undefined` if it can. If the code that reads the value hasn't
 * loaded yet, only its kind is compared with the old value's: that code checks it again and has a fallback.
 */
export function findFault(key: string, text: string, old = ""): string | undefined {
  try {
    const record = configRecords.get(key);
    if (record) parseConfig(record.schema, text);
    else if (isObject(old) || isObject(text)) parseObject(text);
    else if (isWhole(old) && !isWhole(text)) return "Not a whole number";
    return undefined;
  } catch (error) {
    return error instanceof ValiError ? describe(error) : (error as Error).message;
  }
}

/** Names the member as it is written in the value. */
function describe({ issues: [{ path, message }] }: ValiError<GenericSchema>): string {
  if (!path) return message;
  const member = path.map(({ key }) => key).join(".");
  return `${member.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`)}: ${message}`;
}
