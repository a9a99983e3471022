/** Returns the members of a JSON object. Throws if the text is anything else. */
export function parseObject(text: string): Record<string, unknown> {
  const json: unknown = JSON.parse(text);
  if (typeof json !== "object" || json === null || Array.isArray(json))
    throw new TypeError("Not a JSON object");
  return json as Record<string, unknown>;
}
