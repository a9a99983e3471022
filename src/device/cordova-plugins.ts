/** Phones' apps find the plugins of an older kind in their window, once these are ready. */
export const cordovaPlugins = <T>(page: Window = window): Promise<T> =>
  new Promise((resolve) => {
    page.document.addEventListener("deviceready", () => resolve(page as T), { once: true });
  });
