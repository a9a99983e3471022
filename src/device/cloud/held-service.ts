/** What a connection to an outside service can do beside its work. */
export interface Switchable {
  /** Lets the service begin, or tells it that the player wants no more of it. */
  allow(isAllowed: boolean): Promise<void>;
}

type Call = (...parameters: unknown[]) => unknown;

/**
 * An outside service that may learn nothing before the player has agreed. Until then its calls wait; where the player
 * refuses, they are forgotten. Its troubles stay here: a call to a failing service answers with nothing.
 */
export class HeldService<T extends object> {
  private connection: Promise<T & Switchable> | undefined;
  private decide!: (service: Promise<T | undefined>) => void;
  private service = new Promise<T | undefined>((resolve) => {
    this.decide = resolve;
  });

  constructor(
    private readonly connect: () => Promise<T & Switchable>,
    private readonly onTrouble: (error: unknown) => void,
  ) {}

  /** Speaks like the service. */
  readonly front = new Proxy({} as T, {
    get:
      (_, name) =>
      async (...parameters: unknown[]) => {
        try {
          const service = (await this.service) as Record<string | symbol, Call> | undefined;
          return await service?.[name]?.(...parameters);
        } catch (error) {
          this.onTrouble(error);
        }
      },
  });

  /** The player's answer. They may change their mind. */
  allow(isAllowed: boolean): void {
    const earlier = this.service;
    const service = this.switched(isAllowed);
    this.decide(service);
    // What has waited longest comes first.
    this.service = earlier.then(() => service);
  }

  private async switched(isAllowed: boolean): Promise<T | undefined> {
    try {
      this.connection ??= this.connect();
      const service = await this.connection;
      await service.allow(isAllowed);
      return isAllowed ? service : undefined;
    } catch (error) {
      this.onTrouble(error);
      return undefined;
    }
  }
}
