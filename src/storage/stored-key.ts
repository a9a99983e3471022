import type { GenericSchema } from "valibot";

/** One stored value: its name on the phone, what it must look like, and what a read gives while it is absent. */
export interface StoredKey<T, Absent = undefined> {
  readonly name: string;
  readonly schema: GenericSchema<unknown, T>;
  readonly absent: Absent;
  /** What crash reports call a value that is stored and can't be read. */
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
