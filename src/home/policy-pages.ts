import { parseUrl } from "../base/parse-url";
import { deployment } from "../device/deployment";
import { routePaths } from "../navigation/route-paths";
import type { RouteUtils } from "../navigation/route-utils";

type PolicyPage = "policy" | "termsofservice";

/** Whether there are pages on privacy and terms; without them, the app doesn't mention any. */
export const hasPolicies = isPolicyPage(`${deployment.policySite}/`);

/** Only these pages are ever shown inside the app. */
export function isPolicyPage(url: string, site = deployment.policySite): boolean {
  const page = parseUrl(url);
  return !!site && page?.protocol === "https:" && page.href.startsWith(new URL(`${site}/`).href);
}

export const addressOfPolicy = (page: PolicyPage): string => `${deployment.policySite}/${page}.html`;

export const openPolicyPage = (routeUtils: RouteUtils, title: string, page: PolicyPage): Promise<unknown> =>
  routeUtils.push(routePaths.h5.path({ title, url: addressOfPolicy(page) }));
