/** PostgreSQL, whichever way it runs. Each query is a transaction of its own. */
export interface Database {
  /** 64-bit integers come as numbers. */
  query<Row>(sql: string, values?: readonly unknown[]): Promise<Row[]>;
  /** For what goes through whole tables: it may take long. */
  change(sql: string): Promise<void>;
  close(): Promise<void>;
}
