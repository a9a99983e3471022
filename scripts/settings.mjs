import { isIP } from "node:net";
import { giveUp } from "./setup.mjs";

const isAddress = (text) => /^https?:\/\/[^/]/.test(text) && URL.canParse(text);
const isSite = (text) => isAddress(text) && !text.endsWith("/");
const isNumber = (text, most) => /^[1-9]\d*$/.test(text) && Number(text) <= most;

function isJson(text) {
  try {
    return typeof JSON.parse(text) === "object";
  } catch {
    return false;
  }
}

function isNetwork(text) {
  const [address, bits] = text.trim().split("/");
  const version = isIP(address);
  return version > 0 && (bits === undefined || isNumber(bits, version === 4 ? 32 : 128));
}

/** The valid values of a deployment's settings: those of the game, the phone apps and the server. */
const wanted = [
  {
    names: /^VITE_(SERVER|PACKS|SHARE_SITE|POLICY_SITE)$/,
    fits: isSite,
    what: "an address such as https://play.example, without a slash at its end",
  },
  { names: /^VITE_TRANSLATOR_FORM$/, fits: isAddress, what: "an address such as https://forms.example/1" },
  {
    names: /^VITE_SUPPORT_ADDRESS$/,
    fits: (text) => /^[^@\s]+@[^@\s]+$/.test(text),
    what: "an email address",
  },
  {
    names: /^VITE_REMOTE_CONFIG$/,
    fits: (text) => text === "firebase" || text.startsWith("/") || isAddress(text),
    what: '"firebase", or the address of a file',
  },
  { names: /^VITE_FIREBASE$/, fits: (text) => text === "phone" || isJson(text), what: "JSON on one line" },
  {
    names: /^VITE_ADS$/,
    fits: (text) => ["stand-in", "mediation", "none"].includes(text),
    what: '"stand-in", "mediation" or "none"',
  },
  {
    names: /^PHONE_ID$/,
    fits: (text) => /^[a-z]\w*(\.[a-z]\w*)+$/i.test(text),
    what: "an id such as com.example.nuvetta",
  },
  // The highest number that stores accept.
  {
    names: /^PHONE_BUILD$/,
    fits: (text) => isNumber(text, 2_100_000_000),
    what: "a whole number such as 10203",
  },
  { names: /^PORT$/, fits: (text) => text === "0" || isNumber(text, 65_535), what: "a number up to 65535" },
  {
    names: /^DATABASE_URL$/,
    fits: (text) => /^postgres(ql)?:/.test(text) && URL.canParse(text),
    what: "an address such as postgres://user@db.example/nuvetta. Put a password with special characters into PGPASSWORD",
  },
  {
    names: /^TRUST_PROXY$/,
    fits: (text) => text.split(",").every(isNetwork),
    what: "a list of addresses such as 127.0.0.1,10.0.0.0/8",
  },
  {
    names: /^(CALLS_PER_MINUTE|NEW_ACCOUNTS_PER_HOUR)$/,
    fits: (text) => isNumber(text, 1e9),
    what: "a whole number",
  },
];

/** Services that receive data about players, who have to agree to the policies first. */
const collecting = /^VITE_(FIREBASE|SOCIAL_APP_ID|ATTRIBUTION_.*)$/;

/** Returns a sentence for each invalid setting. Empty ones count as not set: templates often pass them. */
export function faultsIn(settings) {
  const given = Object.entries(settings).filter(([, text]) => text);
  const faults = given.flatMap(([name, text]) =>
    wanted
      .filter(({ names, fits }) => names.test(name) && !fits(text))
      .map(({ what }) => `${name} has to be ${what}`),
  );
  const [needsPolicies] = given.find(([name]) => collecting.test(name)) ?? [];
  if (needsPolicies && !settings.VITE_POLICY_SITE)
    faults.push(`${needsPolicies} needs VITE_POLICY_SITE: nothing is reported before players have agreed`);
  return faults;
}

/** Ends the process if a setting is invalid, before anything is built or started with it. */
export function checkSettings(settings) {
  const faults = faultsIn(settings);
  if (faults.length > 0) giveUp(faults.join("\n"));
}
