import { ownPlugin } from "./own-plugin";

interface Rating {
  /** Lets the player rate the app in the phone's store, and gives back what that came to. */
  rateApp(): Promise<{ answer?: string }>;
}

/** Browsers have no store. */
export const storeRating = ownPlugin<Rating>("Rating", { rateApp: async () => ({}) });
