import { air, bell, horn, marimba, pop, wood } from "./instruments.mjs";

/**
 * Every sound of the game as notes of [start in seconds, played note, level]. All use only the notes
 * C D E G A, so that any sounds fit together. Loudness is in decibels as the studio measures it: sounds that follow every
 * touch are much quieter than those that are heard once a game. All are as loud as possible without clipping when several
 * praised wipes follow each other.
 */

/** Several notes with the same instrument. */
const run = (play, notes, start, step, level = 1) =>
  notes.split(" ").map((note, index) => [start + step * index, play(note), level]);

const chord = (play, notes, start, level = 1) => run(play, notes, start, 0.007, level);

export const sounds = {
  click: { loudness: -28, room: 0, tail: 0, notes: [[0, wood("C6", 0.011)]] },

  // Phone speakers can't play lower notes.
  motion_down: {
    loudness: -21,
    room: 0.05,
    tail: 0.05,
    notes: [
      [0, wood("C5", 0.034)],
      [0.001, wood("G4", 0.05), 0.45],
    ],
  },

  // One wiped line, two, a chain, three and more: each goes higher than the one before.
  score_audio_1: {
    loudness: -17,
    notes: [...run(marimba, "C5 G5", 0, 0.06), [0, air(900, 3200, 0.26), 0.32]],
  },
  score_audio_nice: {
    loudness: -16.5,
    notes: [
      ...run(marimba, "C5 G5 C6", 0, 0.06),
      [0.12, bell("C6", 0.2), 0.35],
      [0, air(900, 3800, 0.32), 0.32],
    ],
  },
  // Played faster with each wipe of a chain: only octaves fit the other sounds at every speed.
  score_audio_combo: {
    loudness: -16.5,
    notes: [...run(marimba, "C5 C6", 0, 0.07), [0.07, bell("C6", 0.2), 0.45], [0, air(900, 3200, 0.32), 0.3]],
  },
  score_audio_3: {
    loudness: -16,
    notes: [
      ...run(marimba, "C5 E5 G5 C6 E6 G6", 0, 0.05),
      ...chord(bell, "C6 E6 G6", 0.25, 0.32),
      [0, air(800, 5000, 0.45), 0.35],
    ],
  },

  // The four kinds of praise have the rhythm of their words: good, great, ex-cel-lent, a-ma-zing.
  score_good: {
    loudness: -16,
    notes: [...chord(horn, "G4 C5", 0), [0, marimba("C5"), 0.6], [0.01, bell("C6"), 0.25]],
  },
  score_great: {
    loudness: -15.5,
    notes: [
      ...chord((note) => horn(note, 0.36), "G4 C5 E5", 0),
      [0, marimba("E5"), 0.6],
      [0.01, bell("E6"), 0.28],
    ],
  },
  score_excellent: {
    loudness: -15,
    notes: [
      ...chord((note) => horn(note, 0.08), "G4 C5", 0, 0.8),
      ...chord((note) => horn(note, 0.08), "A4 D5", 0.13, 0.8),
      ...chord((note) => horn(note, 0.42), "C5 E5 G5", 0.26),
      [0.26, marimba("G5"), 0.6],
      ...run(bell, "E6 G6", 0.27, 0.07, 0.28),
    ],
  },
  score_amazing: {
    loudness: -14.5,
    notes: [
      ...chord((note) => horn(note, 0.08), "G4 C5", 0, 0.8),
      ...chord((note) => horn(note, 0.2), "C5 E5 G5", 0.12, 0.9),
      ...chord((note) => horn(note, 0.5), "E5 G5 C6", 0.38),
      [0.38, marimba("C6"), 0.6],
      ...run(bell, "G5 C6 E6 G6 C7", 0.4, 0.055, 0.24),
    ],
  },

  coin: {
    loudness: -18,
    notes: [
      ...run((note) => bell(note, 0.16), "E6 A6", 0, 0.065),
      ...run((note) => bell(note, 0.1), "G6 E6 A6", 0.2, 0.075, 0.3),
    ],
  },
  open_reward: {
    loudness: -16,
    notes: [
      [0, wood("G4", 0.03), 0.8],
      [0.07, wood("C5", 0.03), 0.7],
      ...run(bell, "C5 E5 G5 A5 C6 E6", 0.14, 0.055, 0.6),
      ...chord(marimba, "C5 G5", 0.16, 0.4),
      [0.1, air(700, 4500, 0.5), 0.12],
    ],
  },
  change_theme: {
    loudness: -18,
    notes: [
      [0, air(500, 3600, 0.3), 0.45],
      ...run(marimba, "A5 E5", 0.07, 0.08, 0.8),
      [0.23, bell("A5", 0.25), 0.6],
    ],
  },

  // Plays while a solved board empties cell by cell.
  success: {
    loudness: -16,
    notes: [
      ...run(marimba, "C5 D5 E5 G5 A5 C6 D6 E6 G6", 0, 0.075),
      ...chord((note) => bell(note, 0.45), "E5 C6 G6", 0.68, 0.45),
      ...chord((note) => horn(note, 0.4), "G4 C5 E5", 0.68, 0.22),
    ],
  },
  // The badge lands at 0.2 seconds; the emblem of `ranking`, which starts together with this, at 0.8.
  bestscore: {
    loudness: -14.5,
    notes: [
      [0, pop(), 1.6],
      ...chord((note) => horn(note, 0.09), "G4 C5", 0.02, 0.8),
      ...chord((note) => horn(note, 0.42), "C5 E5 G5", 0.17),
      ...run(marimba, "C5 G5 C6", 0.17, 0.06, 0.7),
      ...chord((note) => horn(note, 0.1), "D5 A5", 0.64, 0.6),
      ...chord((note) => horn(note, 0.7), "C4 G4 E5 C6", 0.8, 0.9),
      [0.8, marimba("C6"), 0.6],
    ],
  },
  ranking: {
    loudness: -18,
    notes: [
      ...run((note) => bell(note, 0.14), "C6 D6 E6 G6 A6 C7", 0.4, 0.06, 0.4),
      [0.25, air(900, 5200, 0.55), 0.14],
      ...chord((note) => bell(note, 0.34), "G5 E6 C7", 0.8, 0.6),
    ],
  },
  // Two paper poppers, left and right, and a fanfare over them.
  celebrate: {
    loudness: -14.5,
    notes: [
      [0.03, pop(3), 3],
      [0.21, pop(11), 2.6],
      ...run(marimba, "G4 C5 E5 G5 C6 E6", 0.06, 0.055, 0.7),
      ...chord((note) => horn(note, 0.1), "G4 C5", 0.4, 0.8),
      ...chord((note) => horn(note, 0.1), "A4 D5", 0.55, 0.8),
      ...chord((note) => horn(note, 0.75), "G4 C5 E5 G5", 0.7),
      ...run((note) => bell(note, 0.3), "G6 E6 C6 A6 G6 E6 C7", 0.78, 0.11, 0.2),
    ],
  },

  // A lost daily challenge: two steps down, and one that doesn't resolve.
  score: {
    loudness: -17,
    notes: [
      ...run(marimba, "E5 D5", 0, 0.17, 0.8),
      ...chord((note) => bell(note, 0.32), "C5 G5", 0.34, 0.6),
      [0.34, marimba("C5"), 0.8],
    ],
  },
  // A calm ending rather than a defeat.
  game_over: {
    loudness: -16.5,
    room: 0.2,
    notes: [
      ...run(marimba, "G5 E5 D5", 0, 0.2, 0.75),
      ...chord((note) => bell(note, 0.36), "C5 E5", 0.6, 0.65),
      [0.62, bell("G4", 0.36), 0.35],
      [0.6, marimba("C4", 0.6), 0.7],
      [0.98, bell("G5", 0.3), 0.25],
    ],
  },
};
