/**
 * Shows push messages, and opens the game when one is tapped. While the game is visible, messages go to the cloud services'
 * code in the page, which expects them in this form.
 */
self.addEventListener("push", (event) => event.waitUntil(receive(event.data.json())));
self.addEventListener("notificationclick", (event) => event.waitUntil(bringBack(event.notification)));

/** Includes pages that were open before this worker started. */
const pages = () => self.clients.matchAll({ type: "window", includeUncontrolled: true });

async function receive(message) {
  const page = (await pages()).find(({ visibilityState }) => visibilityState === "visible");
  page?.postMessage({ ...message, isFirebaseMessaging: true, messageType: "push-received" });
  // Safari revokes the permission of a site that doesn't show a notification.
  if (page && /Chrome|Firefox/.test(navigator.userAgent)) return;
  const { title = "", body } = message.notification ?? {};
  await self.registration.showNotification(title, {
    body,
    icon: "/icons/icon-192.png",
    data: message.data ?? {},
  });
}

async function bringBack(notification) {
  notification.close();
  const [page] = await pages();
  page?.postMessage({ tapped: notification.data });
  return page ? page.focus() : self.clients.openWindow(addressOf(notification.data.uri));
}

/** Always a page of this site, whatever the message says. */
function addressOf(uri = "/") {
  const address = new URL(self.location.origin);
  try {
    const { pathname, search } = new URL(uri, address);
    Object.assign(address, { pathname, search });
  } catch {
    // Not an address: open the home page.
  }
  return address;
}
