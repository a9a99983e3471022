/*
 * Runs `grantBetaProps` for four starts that share one set of preferences: before the grant is
 * due, offline, and twice with a configuration. The fake `rewarded` records its arguments, so the
 * list shows each grant.
 */
import { expect, test } from "vitest";
import { FakeRemoteConfig } from "../../tests/support/fake-remote-config";
import { preferencesOn } from "../../tests/support/preferences-on";
import { RemoteConfigUtils } from "../config/remote-config-utils";
import { preferenceKeys } from "../storage/preference-keys";
import { grantBetaProps } from "./newbie-reward";

test("a new player gets the beta props once, even if the remote configuration loads at a later start", async () => {
  const preferences = preferencesOn();
  const granted: unknown[] = [];
  const props = {
    ready: Promise.resolve(),
    rewarded: async (...grant: unknown[]) => void granted.push(grant),
  };
  // Each start builds a new `RemoteConfigUtils`, while `preferences` and `granted` carry over.
  const start = (next: FakeRemoteConfig["next"]) => {
    const service = new FakeRemoteConfig();
    service.next = next;
    const remoteConfig = new RemoteConfigUtils(service, { read: async () => undefined as never }, () => {});
    return grantBetaProps({ remoteConfig, preferences, props });
  };
  const values = { beta_user_free_property: '{"mode":"auto","swap":0,"rotate":3}' };
  await start(values);
  expect(granted).toEqual([]);

  await preferences.write(preferenceKeys.isBetaGrantDue, true);
  // This start isn't awaited, and the next one must still find the grant due.
  void start(new Error("offline"));
  await start(values);
  await start(values);
  // `swap` is granted as `refresh`. The last start adds nothing because the one before it cleared
  // the flag.
  expect(granted).toEqual([["beta_user_auto", { rotate: 3, refresh: 0 }]]);
});
