/** A class as the key to its instances, whatever its constructor takes. */
interface ServiceType<T> {
  readonly name: string;
  readonly prototype: T;
}

/** The service locator: start-up fills it once; pages and views look services up by class. */
export class Injector {
  private static makers = new Map<ServiceType<unknown>, (...parameters: never[]) => unknown>();

  /** Registers the one instance for the whole run. */
  static singleton<T>(type: ServiceType<T>, instance: T): T {
    Injector.makers.set(type, () => instance);
    return instance;
  }

  /** Registers a factory: each request makes a new instance, owned by the caller. */
  static factory<T, P extends unknown[]>(type: ServiceType<T>, make: (...parameters: P) => T): void {
    Injector.makers.set(type, make);
  }

  /** Returns the one instance of a class that start-up doesn't register; the first caller makes it. */
  static provideOnce<T>(type: ServiceType<T>, make: () => T): T {
    return Injector.find(type) ?? Injector.singleton(type, make());
  }

  /** Returns `undefined` if nothing is registered. */
  static find<T>(type: ServiceType<T>): T | undefined {
    return Injector.makers.has(type) ? Injector.provide(type) : undefined;
  }

  static provide<T>(type: ServiceType<T>): T {
    return Injector.provideParams(type);
  }

  static provideParams<T>(type: ServiceType<T>, ...parameters: unknown[]): T {
    const make = Injector.makers.get(type);
    if (!make) throw new Error(`Nothing is registered for ${type.name}`);
    return make(...(parameters as never[])) as T;
  }
}
