import { DateTimeUtils } from "../../base/calendar";

interface Sender {
  /** The account's public id; empty if there is none yet. */
  readonly uid: string;
  /** 0 if unknown. */
  readonly installedAt: number;
  readonly device: string;
  readonly country: string;
  readonly timezone: string;
  readonly language: string;
}

interface AppVersion {
  readonly platform: string;
  readonly name: string;
  readonly version: string;
  readonly build: string;
}

/** What the support team needs to know besides the player's comment. */
export function formatContactContent(sender: Sender, now: Date): string {
  const hoursFromUtc = Math.trunc(-now.getTimezoneOffset() / 60);
  const { uid, installedAt, device, country, timezone, language } = sender;
  const lines = [
    "-----Please type your reply above this line-----",
    "It would help us a lot if you could include the following information in your email: ",
    "* Your Reason For Contacting us ",
    "* A Screenshot or Video of the issue (If relevant or necessary)",
    uid && `Userid:${uid}`,
    installedAt > 0 && `Install Date:${DateTimeUtils.yyyyMMddDateFormat(installedAt)}`,
    `Device:${device}`,
    `Country:${country}`,
    `Time Zone:${timezone}-utc${hoursFromUtc}`,
    `Language:${language}`,
    "-----Please Don't Delete the info above-----",
  ];
  return lines
    .filter(Boolean)
    .map((line) => `${line}\n`)
    .join("");
}

export const feedbackSubject = ({ platform, name, version, build }: AppVersion): string =>
  `Feedback - ${name}(${platform === "ios" ? "I" : "A"}${version} - ${build})`;

/** The address that opens the player's mail app with everything filled in. */
export function feedbackLink(address: string, app: AppVersion, content: string, comment: string): string {
  // Mails use these line endings.
  const body = `\n\n${content}\n\n${comment}`.replaceAll("\n", "\r\n");
  return `mailto:${address}?subject=${encodeURIComponent(feedbackSubject(app))}&body=${encodeURIComponent(body)}`;
}
