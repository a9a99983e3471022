/** Whoever knows it can log in to the player's account: it belongs in no log, no analytics and no shared text. */
export const newDeviceId = (): string =>
  Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => byte.toString(16).padStart(2, "0")).join(
    "",
  );
