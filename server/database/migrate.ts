import { setTimeout as wait } from "node:timers/promises";
import type { Database } from "./database";

/**
 * All tables, from nothing or from any earlier state. Each step does nothing where it has been done.
 * Keys begin with the board or the account, so a distributed database can spread them.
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
  // How many players a board has, in several rows: one alone would make all new players wait for each other.
  `create table if not exists board_players (
    board text not null,
    part integer not null,
    players bigint not null,
    primary key (board, part)
  )`,
];

/** Servers that start at the same moment may trip over each other's steps: then they try again. */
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
