/*
 * Answers each text with exactly one reply, its value or its error, so that replies can be matched
 * by order.
 */
import type { JsonReply } from "./json-worker";

self.onmessage = ({ data }: MessageEvent<string>) => self.postMessage(decode(data));

function decode(text: string): JsonReply {
  try {
    return { value: JSON.parse(text) };
  } catch (error) {
    return { error };
  }
}
