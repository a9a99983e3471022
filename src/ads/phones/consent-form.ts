import { type Clock, pause } from "../../base/clock";
import type { ConsentPlugin, PhoneWindow } from "./plugins";
import { whenUncovered } from "./uncovered";

/** In milliseconds: a form that took longer would interrupt the player in something else. */
const longestAnswer = 10_000;

/**
 * The plugin's status: 0 before it has asked in this run, 1 if the form is required, 2 if it isn't, 3 if the player
 * has answered it.
 */
export const consentStatus = { unknown: 0, required: 1, notRequired: 2, answered: 3 };

type Request = Parameters<ConsentPlugin["requestInfoUpdate"]>[0];

/** The consent form that the law requires in some countries. */
export class ConsentForm {
  private lastStep: Promise<unknown> = Promise.resolve();

  constructor(
    private readonly plugin: () => ConsentPlugin,
    private readonly page: PhoneWindow,
    private readonly clock: Clock,
  ) {}

  /** Shows the form if it is required. Returns the resulting status, or `undefined` if it takes too long. */
  request(request: Request): Promise<number | undefined> {
    return this.inTurn(async (plugin) => {
      const prepared = await this.withTimeout(prepare(plugin, request));
      if (!prepared?.form) return prepared?.status;
      await Promise.race([prepared.form.show(), this.uncovered()]);
      return plugin.getConsentStatus();
    });
  }

  /** Whether the player has answered, or needn't. While the form is open, this waits for the answer. */
  isSettled(): Promise<boolean> {
    return this.inTurn(async (plugin) => {
      // The status can't be updated without a network.
      if ((await plugin.getConsentStatus()) === consentStatus.unknown) {
        await this.withTimeout(plugin.requestInfoUpdate({})).catch(() => {});
      }
      return (await plugin.getConsentStatus()) >= consentStatus.notRequired;
    });
  }

  /** Deletes the player's answer. */
  reset(): Promise<unknown> {
    return this.inTurn((plugin) => plugin.reset());
  }

  /** The form's service handles one request at a time. */
  private inTurn<T>(step: (plugin: ConsentPlugin) => Promise<T>): Promise<T> {
    const turn = this.lastStep.catch(() => {}).then(() => step(this.plugin()));
    this.lastStep = turn;
    return turn;
  }

  private withTimeout<T>(answer: Promise<T>): Promise<T | undefined> {
    return Promise.race([answer, pause(this.clock, longestAnswer).then(() => undefined)]);
  }

  private uncovered(): Promise<void> {
    return new Promise((resolve) => whenUncovered(this.page, this.clock, resolve));
  }
}

async function prepare(plugin: ConsentPlugin, request: Request) {
  await plugin.requestInfoUpdate(request);
  const status = await plugin.getConsentStatus();
  return { status, form: status === consentStatus.required ? await plugin.loadForm() : undefined };
}
