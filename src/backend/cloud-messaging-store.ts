import { parseUrl } from "../base/parse-url";
import type { PushMessage, PushService } from "../device/cloud/cloud-services";
import type { RouteUtils } from "../navigation/route-utils";
import type { AnalyticsUtil } from "../reporting/analytics-util";

interface MessagingServices {
  /** Browsers have none. */
  readonly push: PushService | undefined;
  readonly pages: Pick<RouteUtils, "dispatchUri">;
  readonly analytics: Pick<AnalyticsUtil, "logEventEx">;
}

/** Push messages: what they open, and the token that they reach this device by. */
export class CloudMessagingStore {
  private token: Promise<string | undefined> | undefined;

  constructor(private readonly services: MessagingServices) {
    const { push, pages, analytics } = services;
    push?.onMessage(({ cmd, uri }) =>
      analytics.logEventEx("push_receive", { itemCategory: cmd, itemName: lastSegment(uri) }),
    );
    push?.onMessageOpenedApp(({ uri }: PushMessage) => void (uri && pages.dispatchUri(uri)));
  }

  /** Nothing where the device has none, or doesn't tell it now. */
  async getToken(): Promise<string | undefined> {
    this.token ??= this.services.push?.getToken();
    try {
      return await this.token;
    } catch {
      this.token = undefined;
      return undefined;
    }
  }
}

const lastSegment = (uri = ""): string | undefined =>
  parseUrl(uri, "app:/")?.pathname.split("/").filter(Boolean).at(-1);
