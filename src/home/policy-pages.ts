import { deployment } from "../device/deployment";
import { routePaths } from "../navigation/route-paths";
import type { RouteUtils } from "../navigation/route-utils";

type PolicyPage = "policy" | "termsofservice";

/** Whether there are pages on privacy and terms; without them, nothing speaks of them. */
export const hasPolicies = isPolicyPage(`${deployment.policySite}/`);

/** Nothing else is ever shown inside the app. */
export function isPolicyPage(url: string, site = deployment.policySite): boolean {
  if (!URL.canParse(url) || !site) return false;
  const { protocol, href } = new URL(url);
  return protocol === "https:" && href.startsWith(new URL(`${site}/`).href);
}

export const openPolicyPage = (routeUtils: RouteUtils, title: string, page: PolicyPage): Promise<unknown> =>
  routeUtils.push(routePaths.h5.path({ title, url: `${deployment.policySite}/${page}.html` }));
