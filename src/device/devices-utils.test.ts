/*
 * Checks how country, locale and tablet are derived from what a browser reports, with stubbed
 * globals or plain numbers in place of a device.
 */
import { expect, test, vi } from "vitest";
import { DevicesUtils } from "./devices-utils";

test("the country is the one in the device's locale, or else the most likely one for its language", () => {
  const countries = { "pt-BR": "br", "zh-Hant": "tw", de: "de", "es-419": "", "en-GB@posix": "gb" };
  for (const [locale, country] of Object.entries(countries)) {
    expect(DevicesUtils.countryCode(locale)).toBe(country);
  }
});

test("the device's locale is sent in the phones' format", async () => {
  vi.stubGlobal("navigator", { language: "zh-Hans-CN", userAgent: "Phone", vendor: "" });
  vi.stubGlobal("window", {});
  vi.stubGlobal("location", { host: "play.example" });
  const sent = { locale: "zh_Hans_CN", language: "zh", deviceCountry: "CN" };
  expect(await DevicesUtils.getDeviceInfo()).toMatchObject(sent);
});

test("a tablet is recognised by its screen's size and pixel density", () => {
  // Takes physical pixels and divides them by the density, as windows report CSS pixels: 1536 ×
  // 2048 at density 2 becomes 768 × 1024.
  const isTablet = (devicePixelRatio: number, width: number, height: number) =>
    DevicesUtils.isTablet({
      devicePixelRatio,
      innerWidth: width / devicePixelRatio,
      innerHeight: height / devicePixelRatio,
    });
  expect(isTablet(1.5, 1200, 1920)).toBe(true);
  expect(isTablet(2, 1536, 2048)).toBe(true);
  expect(isTablet(2, 1080, 1800)).toBe(false);
  expect(isTablet(3, 1440, 3200)).toBe(false);
});
