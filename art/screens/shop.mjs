const shop = { path: "/purchase" };

export const shopScreens = {
  shop: { ...shop, play: (phone) => phone.see(".shop") },
  "shop-tab": {
    path: "/",
    async play(phone) {
      await phone.press(".main-tab:nth-child(1)");
      await phone.see(".shop");
    },
  },
  gifts: {
    ...shop,
    async play(phone) {
      await phone.press(".daily-gift button");
      await phone.see(".gifts");
    },
  },
  "video-stand-in": {
    game: "lost",
    path: "/endless",
    async play(phone) {
      await phone.press(".revive-watch");
      await phone.see(".stand-in");
    },
  },
  "video-wait": {
    ...shop,
    async play(phone) {
      const video = ".gifts-ladder button >> nth=0";
      await phone.press(".daily-gift button");
      await phone.press(video);
      // The next one needs a moment.
      await phone.press(".stand-in-close", 300);
      await phone.page.locator(video).tap();
      await phone.see(".ads-load");
    },
  },
};
