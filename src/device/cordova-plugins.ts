/** Cordova plugins add themselves to the window of phones' apps, and are ready after this event. */
export const cordovaPlugins = <T>(page: Window = window): Promise<T> =>
  new Promise((resolve) => {
    page.document.addEventListener("deviceready", () => resolve(page as T), { once: true });
  });
