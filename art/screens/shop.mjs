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
};
