type Plugin = Readonly<Record<string, (options: never) => unknown>>;

/** Simulates an app with these plugins. Call it before the plugins' own code is loaded. */
export function phoneWith(platform: "android" | "ios", plugins: Readonly<Record<string, Plugin>>): void {
  const bridge = platform === "ios" ? { webkit: { messageHandlers: { bridge: {} } } } : { androidBridge: {} };
  Object.assign(globalThis, bridge);
  const phone = globalThis as { Capacitor?: object };
  phone.Capacitor = Object.assign(phone.Capacitor ?? {}, {
    PluginHeaders: Object.entries(plugins).map(([name, methods]) => ({
      name,
      methods: Object.keys(methods).map((method) => ({ name: method, rtype: "promise" })),
    })),
    nativePromise: async (name: string, method: string, options: never) => plugins[name]?.[method]?.(options),
  });
}
