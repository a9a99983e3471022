/*
 * Changes a setting in the testers' tools and checks that home follows it. The way there is a
 * fixed sequence: quick taps on the version, the password, then the list of settings.
 */
import { test } from "vitest";
import { testersCode, testersGame } from "./deployments";
import { Phone } from "./phone";
import { tapQuickly } from "./tap-quickly";

test("a tester's configuration applies at once", async () => {
  const { address } = await testersGame();
  const page = await new Phone().open(`${address}/settings`);
  await tapQuickly(page.getByText("Version"), 11);
  await page.getByLabel("Password").fill(testersCode);
  await page.getByRole("button", { name: "enter" }).click();
  await page.getByRole("button", { name: "Remote Config" }).click();

  const change = async (text: string) => {
    await page.getByRole("textbox", { name: "Value" }).fill(text);
    await page.getByRole("button", { name: "ok" }).click();
  };
  await page.getByRole("searchbox").fill("home");
  await page.getByRole("button", { name: "home_ui_config" }).click();
  // The misspelled value isn't valid JSON. It must cause an alert and leave the dialog open, since
  // the next change types into the same field.
  await change('{"daily_gift":tru}');
  await page.getByRole("alert").waitFor();
  await change('{"daily_gift":true}');
  await page.getByRole("dialog").waitFor({ state: "detached" });

  // With the default configuration, home opens another dialog.
  for (const _ of ["tools", "settings", "home"]) await page.goBack();
  // The test never reloads the page itself after the change; it only goes back to home.
  await page.locator(".chests").waitFor();
});
