import { type GenericSchema, parse } from "valibot";
import { parseObject } from "../base/parse-object";

/** Settings that remote configuration sends as one JSON object under one key. */
export interface ConfigRecord<T> {
  readonly key: string;
  readonly schema: GenericSchema<unknown, T>;
  /** Used until there is a readable value. */
  readonly fallback: T;
}

export type ConfigOf<Record> = Record extends ConfigRecord<infer T> ? T : never;

/** The records whose code has loaded, by key. */
export const configRecords = new Map<string, ConfigRecord<unknown>>();

/** Each member of the schema needs a default: together they are the record's fallback. */
export function configRecord<T>(key: string, schema: GenericSchema<unknown, T>): ConfigRecord<T> {
  const record = { key, schema, fallback: parse(schema, {}) };
  configRecords.set(key, record);
  return record;
}

/** Members are sent in snake case; `null` counts as absent. */
export function parseConfig<T>(schema: GenericSchema<unknown, T>, text: string): T {
  const members = Object.entries(parseObject(text))
    .filter(([, value]) => value !== null)
    .map(([name, value]) => [name.replace(/_(\w)/g, (_, letter) => letter.toUpperCase()), value]);
  return parse(schema, Object.fromEntries(members));
}
