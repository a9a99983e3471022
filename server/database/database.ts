/** PostgreSQL, whichever way it runs. Each query is a transaction of its own. */
export interface Database {
  /** 64-bit integers come as numbers. */
  query<Row>(sql: string, values?: readonly unknown[]): Promise<Row[]>;
  close(): Promise<void>;
}
