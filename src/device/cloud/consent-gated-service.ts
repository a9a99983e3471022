/** What every connection to an outside service can do besides its work. */
export interface Switchable {
  /** Starts the service, or tells it that the player has refused consent. */
  allow(isAllowed: boolean): Promise<void>;
}

type Call = (...parameters: unknown[]) => unknown;

/**
 * An outside service that may receive nothing before the player's consent. Until then its calls wait; if the player
 * refuses, they are dropped. Errors stay here: a call to a failing service returns `undefined`.
 */
export class ConsentGatedService<T extends object> {
  private connection: Promise<T & Switchable> | undefined;
  private decide!: (service: Promise<T | undefined>) => void;
  private service = new Promise<T | undefined>((resolve) => {
    this.decide = resolve;
  });

  constructor(
    private readonly connect: () => Promise<T & Switchable>,
    private readonly onError: (error: unknown) => void,
  ) {}

  /** Has the service's own methods. */
  readonly front = new Proxy({} as T, {
    get:
      (_, name) =>
      async (...parameters: unknown[]) => {
        try {
          const service = (await this.service) as Record<string | symbol, Call> | undefined;
          return await service?.[name]?.(...parameters);
        } catch (error) {
          this.onError(error);
        }
      },
  });

  /** Passes on the player's answer, which may change later. */
  allow(isAllowed: boolean): void {
    const earlier = this.service;
    const service = this.switched(isAllowed);
    this.decide(service);
    // Waiting calls go first.
    this.service = earlier.then(() => service);
  }

  private async switched(isAllowed: boolean): Promise<T | undefined> {
    try {
      this.connection ??= this.connect();
      const service = await this.connection;
      await service.allow(isAllowed);
      return isAllowed ? service : undefined;
    } catch (error) {
      this.onError(error);
      return undefined;
    }
  }
}
