export class NetworkUtils {
  /** Whether the device is in a network, which needn't lead to any server. */
  static async isNetworkConnected(): Promise<boolean> {
    try {
      const { Network } = await import("@capacitor/network");
      return (await Network.getStatus()).connected;
    } catch {
      return false;
    }
  }

  /** "wifi", "cellular", "none" or "unknown". */
  static async getConnectionType(): Promise<string> {
    try {
      const { Network } = await import("@capacitor/network");
      return (await Network.getStatus()).connectionType;
    } catch {
      return "unknown";
    }
  }
}
