import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { type BrowserContext, chromium, type Page } from "playwright-core";
import { expect, inject, onTestFinished } from "vitest";
import { findFaults, watchErrors } from "./faults";

interface PhoneOptions {
  viewport?: { width: number; height: number };
  locale?: string;
  /** Whether the browser may keep the whole game: that takes it longer than most tests. */
  serviceWorkers?: "allow";
  /** What lies on the phone before the game starts for the first time. One that runs already may write over it. */
  stored?: StoredTexts;
}

type StoredTexts = Readonly<Record<string, string>>;

/** A phone with the game on it. What it stores survives until the test ends, also when its browser is killed. */
export class Phone {
  readonly errors: string[] = [];
  private readonly profile = mkdtempSync(join(tmpdir(), "phone-"));
  private context: BrowserContext | undefined;

  constructor(private readonly options: PhoneOptions = {}) {
    onTestFinished(async () => {
      const faults = (await Promise.all(this.context?.pages().map(findFaults) ?? [])).flat();
      await this.context?.close();
      rmSync(this.profile, { recursive: true, force: true, maxRetries: 5 });
      expect([...this.errors, ...faults]).toEqual([]);
    });
  }

  /** Starts the browser and opens a page of the game. */
  async open(path = "/"): Promise<Page> {
    const { stored = {}, ...options } = this.options;
    this.context = await chromium.launchPersistentContext(this.profile, {
      executablePath: process.env.CHROMIUM ?? "/usr/bin/chromium",
      args: ["--disable-quic", "--disable-background-networking", "--disable-component-update"],
      viewport: { width: 390, height: 844 },
      locale: "en-US",
      hasTouch: true,
      serviceWorkers: "block",
      ...options,
    });
    this.context.setDefaultTimeout(300_000);
    await this.context.addInitScript(storeFirst, stored);
    const page = this.context.pages()[0] ?? (await this.context.newPage());
    watchErrors(page, this.errors);
    await page.goto(new URL(path, inject("address")).href);
    return page;
  }

  /** The system takes the browser away without a word. */
  async kill(): Promise<void> {
    const closed = new Promise((resolve) => this.context?.once("close", resolve));
    const session = await this.context?.browser()?.newBrowserCDPSession();
    const running = await session?.send("SystemInfo.getProcessInfo");
    const browser = running?.processInfo.find(({ type }) => type === "browser");
    if (browser) process.kill(browser.id, "SIGKILL");
    await closed;
    this.context = undefined;
  }
}

/** Runs in the page, before its own code. */
function storeFirst(texts: StoredTexts): void {
  if (location.protocol !== "http:" || localStorage.length > 0) return;
  for (const [name, text] of Object.entries(texts)) localStorage.setItem(`CapacitorStorage.${name}`, text);
}
