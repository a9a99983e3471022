import { setTimeout as wait } from "node:timers/promises";
import type { Database } from "./database";

/**
 * Creates or updates all tables. Each step does nothing if it has already been done.
 * Keys start with the board or the account, so that a distributed database can spread them.
 */
const steps = [
  `create table if not exists accounts (
    uid uuid primary key,
    secret_hash text not null unique,
    created_at bigint not null,
    profile text not null default ''
  )`,
  "alter table accounts add column if not exists banned boolean not null default false",
  `create table if not exists tokens (
    uid uuid not null,
    token_hash text not null,
    created_at bigint not null,
    primary key (uid, token_hash)
  )`,
  `create table if not exists devices (
    uid uuid primary key,
    description text not null
  )`,
  `create table if not exists scores (
    board text not null,
    uid uuid not null,
    score bigint not null,
    reached_at bigint not null,
    primary key (board, uid)
  )`,
  "create index if not exists scores_by_place on scores (board, score desc, reached_at, uid)",
  // The number of players of a board, as the sum of several rows: with a single one, new players would block each other.
  `create table if not exists board_players (
    board text not null,
    part integer not null,
    players bigint not null,
    primary key (board, part)
  )`,
];

/** Steps may fail if several servers start at the same moment, so they are tried again. */
export async function migrate(database: Database): Promise<void> {
  for (const step of steps) {
    for (let attempt = 1; ; attempt++) {
      try {
        await database.change(step);
        break;
      } catch (error) {
        if (attempt === 5) throw error;
        await wait(50 * attempt + Math.random() * 100);
      }
    }
  }
}
