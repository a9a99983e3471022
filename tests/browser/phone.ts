import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import {
  type Browser,
  type BrowserContext,
  type BrowserContextOptions,
  chromium,
  type Page,
} from "playwright-core";
import { afterAll, expect, inject, onTestFinished } from "vitest";
import { findFaults, watchErrors } from "./faults";

interface PhoneOptions {
  viewport?: { width: number; height: number };
  locale?: string;
  /** Allows the browser to store the whole game, which takes longer than most tests. */
  serviceWorkers?: "allow";
  /** The player has never played. */
  isNew?: boolean;
  /** The stored texts before the game first starts. A running game may overwrite them. */
  stored?: StoredTexts;
}

type StoredTexts = Readonly<Record<string, string>>;

const program = {
  executablePath: process.env.CHROMIUM,
  args: ["--disable-quic", "--disable-background-networking", "--disable-component-update"],
};

/** Shared by all phones in a file: a browser takes a second to start, and longer for its first page. */
let browser: Promise<Browser> | undefined;

afterAll(async () => (await browser)?.close());

/** A phone with the game. What it stores is kept until the test ends. */
export class Phone {
  readonly errors: string[] = [];
  protected context: BrowserContext | undefined;

  constructor(private readonly options: PhoneOptions = {}) {
    onTestFinished(async () => {
      const faults = (await Promise.all(this.context?.pages().map(findFaults) ?? [])).flat();
      await this.end();
      expect([...this.errors, ...faults]).toEqual([]);
    });
  }

  /** Opens a page of the game. */
  async open(path = "/"): Promise<Page> {
    const { isNew, stored, ...options } = this.options;
    this.context = await this.start({
      viewport: { width: 390, height: 844 },
      locale: "en-US",
      hasTouch: true,
      serviceWorkers: "block",
      ...options,
    });
    this.context.setDefaultTimeout(300_000);
    await this.context.addInitScript(storeFirst, isNew ? {} : { not_first_play: "true", ...stored });
    const page = this.context.pages()[0] ?? (await this.context.newPage());
    watchErrors(page, this.errors);
    await page.goto(new URL(path, inject("address")).href);
    return page;
  }

  protected async start(options: BrowserContextOptions): Promise<BrowserContext> {
    browser ??= chromium.launch(program);
    return (await browser).newContext(options);
  }

  protected async end(): Promise<void> {
    await this.context?.close();
  }
}

/** A phone with its own browser, which can be killed without losing what is stored. */
export class KillablePhone extends Phone {
  private readonly profile = mkdtempSync(join(tmpdir(), "phone-"));

  /** Kills the browser as the operating system does, without warning. */
  async kill(): Promise<void> {
    const closed = new Promise((resolve) => this.context?.once("close", resolve));
    const session = await this.context?.browser()?.newBrowserCDPSession();
    const running = await session?.send("SystemInfo.getProcessInfo");
    const browser = running?.processInfo.find(({ type }) => type === "browser");
    if (browser) process.kill(browser.id, "SIGKILL");
    await closed;
    this.context = undefined;
  }

  protected override start(options: BrowserContextOptions): Promise<BrowserContext> {
    return chromium.launchPersistentContext(this.profile, { ...program, ...options });
  }

  protected override async end(): Promise<void> {
    await super.end();
    rmSync(this.profile, { recursive: true, force: true, maxRetries: 5 });
  }
}

/** Runs in the page, before its own code. */
function storeFirst(texts: StoredTexts): void {
  if (location.protocol !== "http:" || localStorage.length > 0) return;
  for (const [name, text] of Object.entries(texts)) localStorage.setItem(`CapacitorStorage.${name}`, text);
}
