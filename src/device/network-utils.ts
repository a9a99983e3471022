import { withTimeout } from "../base/with-timeout";

/** Throws if its code can't be loaded. */
async function readStatus() {
  const code = await withTimeout(import("@capacitor/network"));
  if (!code) throw new Error("The network's state is unknown");
  return code.Network.getStatus();
}

export class NetworkUtils {
  /** Whether the device is connected to a network, which needn't reach any server. */
  static async isNetworkConnected(): Promise<boolean> {
    try {
      return (await readStatus()).connected;
    } catch {
      return false;
    }
  }

  /** "wifi", "cellular", "none" or "unknown". */
  static async getConnectionType(): Promise<string> {
    try {
      return (await readStatus()).connectionType;
    } catch {
      return "unknown";
    }
  }
}
