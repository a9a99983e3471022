/**
 * Shows push messages, and brings the game back when one is tapped. While the game is in sight, they are for the cloud
 * services' code there, which expects them in this form.
 */
self.addEventListener("push", (event) => event.waitUntil(receive(event.data.json())));
self.addEventListener("notificationclick", (event) => event.waitUntil(bringBack(event.notification)));

/** Also those that were there before this worker. */
const pages = () => self.clients.matchAll({ type: "window", includeUncontrolled: true });

async function receive(message) {
  const page = (await pages()).find(({ visibilityState }) => visibilityState === "visible");
  page?.postMessage({ ...message, isFirebaseMessaging: true, messageType: "push-received" });
  // Safari takes the permission from a site that shows nothing.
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

/** A page of this site, whatever the message says. */
function addressOf(uri = "/") {
  const address = new URL(self.location.origin);
  try {
    const { pathname, search } = new URL(uri, address);
    Object.assign(address, { pathname, search });
  } catch {
    // It leads home.
  }
  return address;
}
