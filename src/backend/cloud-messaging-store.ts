import { parseUrl } from "../base/parse-url";
import type { PushService } from "../device/cloud/cloud-services";
import type { RouteUtils } from "../navigation/route-utils";
import type { AnalyticsUtil } from "../reporting/analytics-util";

interface MessagingServices {
  readonly push: PushService | undefined;
  readonly pages: Pick<RouteUtils, "dispatchUri">;
  readonly analytics: Pick<AnalyticsUtil, "logEventEx">;
}

/** Push messages: the pages that they open, and this device's token. */
export class CloudMessagingStore {
  constructor(private readonly services: MessagingServices) {
    const { push, pages, analytics } = services;
    push?.onMessage(({ cmd, uri }) =>
      analytics.logEventEx("push_receive", { itemCategory: cmd, itemName: lastSegment(uri) }),
    );
    push?.onMessageOpenedApp(({ uri }) => void (uri && pages.dispatchUri(uri)));
  }

  /** Resolves when the player allows messages. `undefined` if the device has none, or reports no token. */
  getToken(): Promise<string | undefined> | undefined {
    return this.services.push?.getToken();
  }
}

const lastSegment = (uri = ""): string | undefined =>
  parseUrl(uri, "app:/")?.pathname.split("/").filter(Boolean).at(-1);
