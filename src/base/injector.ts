/** A class as the key to its objects, whatever its constructor takes. */
interface ServiceType<T> {
  readonly name: string;
  readonly prototype: T;
}

/** The service locator: start-up fills it once, pages and views ask it by class. */
export class Injector {
  private static makers = new Map<ServiceType<unknown>, (...parameters: never[]) => unknown>();

  /** One object for the whole run, made now. */
  static singleton<T>(type: ServiceType<T>, instance: T): T {
    Injector.makers.set(type, () => instance);
    return instance;
  }

  /** A new object each time, which belongs to whoever asked. */
  static factory<T, P extends unknown[]>(type: ServiceType<T>, make: (...parameters: P) => T): void {
    Injector.makers.set(type, make);
  }

  /** One object for the whole run, of a class that start-up doesn't know: whoever asks first makes it. */
  static provideOnce<T>(type: ServiceType<T>, make: () => T): T {
    return Injector.find(type) ?? Injector.singleton(type, make());
  }

  /** Nothing as long as nobody has made one. */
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
