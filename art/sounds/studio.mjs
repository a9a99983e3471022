/*
 * Turns the notes of a sound into one finished track. The mix adds them up, then applies room,
 * filters, soft clipping, loudness and fade in that order. The helpers for these steps change the
 * track they are given, apart from fadeOut, which returns a shorter copy, and the two that measure
 * it.
 */
import { sampleRate } from "./mp3.mjs";

/**
 * Converts a time to a whole number of samples: 0.25 seconds are 11025 at 44100 Hz.
 */
const seconds = (time) => Math.round(time * sampleRate);

/** Mixes notes of [start, samples, level] into one sound with the given loudness. */
export function mix({ notes, loudness, room = 0.12, tail = 0.25 }) {
  // The note that ends last decides the length, and it need not be the one that starts last.
  const end = Math.max(...notes.map(([start, samples]) => seconds(start) + samples.length));
  const track = new Float32Array(end + seconds(tail));
  for (const [start, samples, level = 1] of notes) {
    const offset = seconds(start);
    for (let index = 0; index < samples.length; index++) track[offset + index] += level * samples[index];
  }
  addRoom(track, room);
  filter(track, highPass(150));
  filter(track, lowPass(9500));
  // A fixed peak makes the clipping equally strong for every sound: 0.8 becomes tanh(1.04), about
  // 0.78. The track must not be silent, as its peak is the divisor.
  scale(track, 0.8 / peakOf(track));
  // Soft clipping limits the peaks and adds overtones that small speakers can play.
  for (let index = 0; index < track.length; index++) track[index] = Math.tanh(1.3 * track[index]);
  // Comes after the clipping, which changes the loudness. A track measured at −10 with a target of
  // −16 is multiplied by 10 ** −0.3, about 0.5.
  scale(track, 10 ** ((loudness - loudnessOf(track)) / 20));
  return fadeOut(track);
}

/** The reverb of a small wooden room: four damped feedback echoes, and two all-pass filters. */
function addRoom(track, level) {
  // Kept apart from the track, so that all four echoes hear the dry sound and not each other.
  const wet = new Float32Array(track.length);
  for (const length of [887, 1013, 1153, 1289]) {
    const echo = new Float32Array(length);
    let dark = 0;
    for (let index = 0; index < track.length; index++) {
      // The slot still holds what was written `length` samples ago, about 20 ms for 887, so it
      // must be read before it is overwritten.
      const heard = echo[index % length];
      dark += 0.45 * (heard - dark);
      // `dark` follows the echo slowly, so high tones die away first. The factor must stay below
      // 1, or the echo would never fade.
      echo[index % length] = track[index] + 0.72 * dark;
      wet[index] += heard / 4;
    }
  }
  for (const length of [225, 341]) {
    const line = new Float32Array(length);
    for (let index = 0; index < track.length; index++) {
      const delayed = line[index % length];
      // Uses the old wet value, which is replaced two lines below. The second filter then works on
      // the result of the first.
      const input = wet[index] + 0.5 * delayed;
      line[index % length] = input;
      wet[index] = delayed - 0.5 * input;
    }
  }
  for (let index = 0; index < track.length; index++) track[index] += level * wet[index];
}

/** Cuts the track off once it is inaudible. */
function fadeOut(track) {
  const quiet = peakOf(track) * 0.012;
  let last = track.length - 1;
  while (last > 0 && Math.abs(track[last]) < quiet) last--;
  // A quarter of a second, or the last third of a shorter sound: with last at 3000, the fade takes
  // 1000 samples.
  const fade = Math.min(seconds(0.25), Math.floor(last / 3));
  return track.slice(0, last + 1).map((value, index) => {
    // Falls from 1 at the start of the fade to 0 at the last sample, so the sound ends in exact
    // silence without a click.
    const left = (last - index) / fade;
    return left >= 1 ? value : value * Math.sin((Math.PI / 2) * left) ** 2;
  });
}

const peakOf = (track) => track.reduce((peak, value) => Math.max(peak, Math.abs(value)), 0);

const scale = (track, factor) => {
  for (let index = 0; index < track.length; index++) track[index] *= factor;
};

/**
 * The perceived loudness of a short sound, in decibels: its loudest eighth of a second, with a weighting for hearing
 * (ITU-R BS.1770).
 */
function loudnessOf(track) {
  // A copy, because the filters work in place and the weighting is only for measuring.
  const heard = Float32Array.from(track);
  filter(heard, highShelf(1682, 4));
  filter(heard, highPass(38));
  const window = seconds(0.125);
  let energy = 0;
  let most = 0;
  for (let index = 0; index < heard.length; index++) {
    // A running sum: each step adds the newest square and drops the one that has left the window.
    // A sound shorter than the window is still divided by the whole window, and so measures
    // quieter.
    energy += heard[index] ** 2 - (index >= window ? heard[index - window] ** 2 : 0);
    most = Math.max(most, energy);
  }
  return 10 * Math.log10(most / window) - 0.691;
}

/**
 * Runs a second-order filter over the track in place, starting from silence. Dividing by a0 here
 * lets the functions below return their coefficients unscaled.
 */
function filter(track, /** @type {number[]} */ [b0, b1, b2, a0, a1, a2]) {
  let [x1, x2, y1, y2] = [0, 0, 0, 0];
  for (let index = 0; index < track.length; index++) {
    const x = track[index];
    const y = (b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2) / a0;
    [x1, x2, y1, y2] = [x, x1, y, y1];
    track[index] = y;
  }
}

/**
 * The shared terms of the three filters. Dividing by the root of 2 gives the flattest response,
 * without a peak at the corner frequency.
 */
const swing = (frequency) => {
  const angle = (2 * Math.PI * frequency) / sampleRate;
  return [Math.cos(angle), Math.sin(angle) / Math.SQRT2];
};

/**
 * The first three coefficients add up to 0, so a constant offset is removed completely.
 */
function highPass(frequency) {
  const [cos, alpha] = swing(frequency);
  return [(1 + cos) / 2, -1 - cos, (1 + cos) / 2, 1 + alpha, -2 * cos, 1 - alpha];
}

function lowPass(frequency) {
  const [cos, alpha] = swing(frequency);
  return [(1 - cos) / 2, 1 - cos, (1 - cos) / 2, 1 + alpha, -2 * cos, 1 - alpha];
}

function highShelf(frequency, decibels) {
  const [cos, alpha] = swing(frequency);
  // The shelf raises high tones by the square of this: 4 decibels give about 1.259 here and 1.585
  // in the end.
  const gain = 10 ** (decibels / 40);
  const slope = 2 * Math.sqrt(gain) * alpha;
  return [
    gain * (gain + 1 + (gain - 1) * cos + slope),
    -2 * gain * (gain - 1 + (gain + 1) * cos),
    gain * (gain + 1 + (gain - 1) * cos - slope),
    gain + 1 - (gain - 1) * cos + slope,
    2 * (gain - 1 - (gain + 1) * cos),
    gain + 1 - (gain - 1) * cos - slope,
  ];
}
