/** A PostgreSQL database, embedded or on a server. Each query is a separate transaction. */
export interface Database {
  /** Returns 64-bit integers as numbers. */
  query<Row>(sql: string, values?: readonly unknown[]): Promise<Row[]>;
  /** For changes to whole tables, which may take long. */
  change(sql: string): Promise<void>;
  close(): Promise<void>;
}
