/** The pack of the activity with this id. */
export function makePack(activity: string): { uuid: string; bytes: Uint8Array<ArrayBuffer> };
