import { sampleRate } from "./mp3.mjs";

/** Each instrument returns the samples of one note, with a level of about 1. The mix sets the volume. */

const semitones = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 };

/** "A4" is 440 Hz. */
const frequencyOf = (note) => 440 * 2 ** ((semitones[note[0]] - 9 + 12 * (note[1] - 4)) / 12);

const shape = (seconds, sampleAt) =>
  Float32Array.from({ length: Math.round(seconds * sampleRate) }, (_, index) => sampleAt(index / sampleRate));

/** The same noise in every run, so that the files only change with their code. */
function noise(seed) {
  let state = seed;
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / 0x8000_0000 - 1;
  };
}

/** A struck object: partials of [multiple of the fundamental, level, seconds until a third is left]. */
function struck(frequency, partials, { attack = 0.002, drop = 0 } = {}) {
  const longest = Math.max(...partials.map(([, , decay]) => decay));
  return shape(longest * 6.5, (time) => {
    // A hard hit raises the pitch for a moment.
    const cycles = frequency * (time + drop * 0.006 * (1 - Math.exp(-time / 0.006)));
    let sum = 0;
    for (const [ratio, level, decay] of partials) {
      if (time < decay * 7) sum += level * Math.exp(-time / decay) * Math.sin(2 * Math.PI * ratio * cycles);
    }
    return sum * (1 - Math.exp(-time / attack));
  });
}

/** Higher bars ring for a shorter time. */
const ringing = (frequency, seconds) => seconds * (523 / frequency) ** 0.55;

/** A wooden bar hit with a soft mallet, the main instrument of most sounds. */
export function marimba(note, hardness = 1) {
  const frequency = frequencyOf(note);
  const ring = ringing(frequency, 0.13);
  return struck(frequency, [
    [1, 1, ring],
    [2, 0.08, ring * 0.7],
    [3.98, 0.24 * hardness, ring * 0.28],
    [9.6, 0.05 * hardness, 0.012],
  ]);
}

/** Two slightly detuned bars, which shimmer. Their levels differ, or they would cancel each other out at times. */
export function bell(note, seconds = 0.28) {
  const frequency = frequencyOf(note);
  const ring = ringing(frequency, seconds);
  return struck(
    frequency,
    [
      [0.9988, 0.8, ring],
      [1.0012, 0.2, ring],
      [2.003, 0.16, ring * 0.55],
      [3.01, 0.1, ring * 0.3],
      [5.42, 0.05, 0.03],
    ],
    { attack: 0.003 },
  );
}

/** A knock on a small hollow block. */
export function wood(note, seconds = 0.03) {
  return struck(
    frequencyOf(note),
    [
      [1, 1, seconds],
      [2.42, 0.42, seconds * 0.45],
      [3.87, 0.16, seconds * 0.25],
    ],
    { attack: 0.0012, drop: 0.35 },
  );
}

/**
 * A soft brass-like tone that slides into its pitch while its filter opens, like a cheering voice. A second, much quieter
 * and slightly detuned voice makes it warmer.
 */
export function horn(note, seconds = 0.3) {
  const frequency = frequencyOf(note);
  return shape(seconds * 1.9, (time) => {
    const scoop = 0.03 * 0.018 * (1 - Math.exp(-time / 0.018));
    const cycles =
      frequency * (time - scoop) + 0.0035 * Math.sin(2 * Math.PI * 5.5 * time) * Math.min(1, time / 0.2);
    const open = 1.2 + 3.2 * Math.exp(-(((time - 0.07) / (0.06 + seconds * 0.35)) ** 2));
    let sum = 0;
    for (let harmonic = 1; harmonic <= 9; harmonic++) {
      const level = harmonic ** -1.1 / (1 + (harmonic / open) ** 4);
      const phase = 2 * Math.PI * harmonic * cycles;
      sum += level * (0.8 * Math.sin(phase) + 0.2 * Math.sin(1.0016 * phase));
    }
    const swell = 1 - Math.exp(-((time / 0.016) ** 2));
    const fall = 1 / (1 + Math.exp((time - seconds) / (0.1 * seconds + 0.02)));
    return sum * swell * fall * Math.exp(-time / (seconds * 1.6));
  });
}

/** Filtered noise that sweeps from one pitch to another. */
export function air(from, to, seconds) {
  const source = noise(1);
  let low = 0;
  let band = 0;
  return shape(seconds, (time) => {
    const share = time / seconds;
    const step = 2 * Math.sin((Math.PI * from * (to / from) ** share) / sampleRate);
    const high = source() - low - 0.9 * band;
    band += step * high;
    low += step * band;
    return band * Math.sin(Math.PI * share ** 0.7) ** 2;
  });
}

/** The soft pop of a party popper. */
export function pop(seed = 7) {
  const source = noise(seed);
  let smooth = 0;
  return shape(0.14, (time) => {
    smooth += (0.12 + 0.3 * Math.exp(-time / 0.006)) * (source() - smooth);
    const thump = Math.sin(2 * Math.PI * (190 * time + 1.6 * (1 - Math.exp(-time / 0.012))));
    return (
      (1.1 * smooth * Math.exp(-time / 0.018) + 0.7 * thump * Math.exp(-time / 0.03)) *
      (1 - Math.exp(-time / 0.0008))
    );
  });
}
