/** The pack of the levels from the first to the last number. */
export function makePack(range: [from: number, to: number]): { uuid: string; bytes: Uint8Array<ArrayBuffer> };
