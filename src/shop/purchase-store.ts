import { Injector } from "../base/injector";
import { appServices } from "../services/app-services";
import { PurchasePageStore } from "./purchase-page-store";

/** The run's one store of the shop's gifts. */
export const purchaseStore = (): PurchasePageStore =>
  Injector.provideOnce(PurchasePageStore, () => {
    const services = appServices();
    return new PurchasePageStore({ ...services, hasVideos: services.ads.hasAds });
  });
