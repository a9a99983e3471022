import { parseUrl } from "../base/parse-url";
import type { PushService } from "../device/cloud/cloud-services";
import type { RouteUtils } from "../navigation/route-utils";
import type { AnalyticsUtil } from "../reporting/analytics-util";

interface MessagingServices {
  readonly push: PushService | undefined;
  readonly pages: Pick<RouteUtils, "dispatchUri">;
  readonly analytics: Pick<AnalyticsUtil, "logEventEx">;
}

/** Push messages: what they open, and the token that they reach this device by. */
export class CloudMessagingStore {
  constructor(private readonly services: MessagingServices) {
    const { push, pages, analytics } = services;
    push?.onMessage(({ cmd, uri }) =>
      analytics.logEventEx("push_receive", { itemCategory: cmd, itemName: lastSegment(uri) }),
    );
    push?.onMessageOpenedApp(({ uri }) => void (uri && pages.dispatchUri(uri)));
  }

  /** Comes when the player allows messages. Nothing where the device has none, or doesn't tell it now. */
  getToken(): Promise<string | undefined> | undefined {
    return this.services.push?.getToken();
  }
}

const lastSegment = (uri = ""): string | undefined =>
  parseUrl(uri, "app:/")?.pathname.split("/").filter(Boolean).at(-1);
