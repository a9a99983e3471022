const shop = { path: "/purchase" };

export const shopScreens = {
  shop: { ...shop, play: (phone) => phone.see(".shop") },
  "shop-tab": { path: "/", play: (phone) => phone.press(".main-tab:nth-child(1)") },
  gifts: { ...shop, play: (phone) => phone.press(".daily-gift button") },
  "video-stand-in": {
    game: "lost",
    path: "/endless",
    async play(phone) {
      await phone.press(".revive-watch");
      await phone.see(".stand-in");
    },
  },
};
