import { Injector } from "../base/injector";
import { appServices } from "../services/app-services";
import { PurchasePageStore } from "./purchase-page-store";

/** The shop's gifts, in one store for the whole run. */
export const purchaseStore = (): PurchasePageStore =>
  Injector.provideOnce(PurchasePageStore, () => {
    const services = appServices();
    return new PurchasePageStore({ ...services, hasVideos: services.ads.hasAds });
  });
