import type { GenericSchema } from "valibot";

/** A stored value: its name on the phone, its schema, and what a read returns while it is absent. */
export interface StoredKey<T, Absent = undefined> {
  readonly name: string;
  readonly schema: GenericSchema<unknown, T>;
  readonly absent: Absent;
  /** The crash reports' reason if the stored value can't be read. */
  readonly damage?: string;
}

export function storedKey<T>(name: string, schema: GenericSchema<unknown, T>): StoredKey<T>;
export function storedKey<T>(name: string, schema: GenericSchema<unknown, T>, absent: T): StoredKey<T, T>;
export function storedKey<T>(
  name: string,
  schema: GenericSchema<unknown, T>,
  absent?: T,
): StoredKey<T, T | undefined> {
  return { name, schema, absent };
}
