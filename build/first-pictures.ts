import type { Plugin } from "vite";

/** The pictures that a new player's first game waits for, in its default skin. Paths are relative to assets/images/. */
export const firstPictures = [
  "game/back_colorful.webp",
  "game/theme_board_bg_colorful_d.webp",
  ...[1, 2, 3, 4, 5, 6].map((block) => `game/theme_block_colorful_${block}.webp`),
  "game/theme_block_coin_colorful.webp",
  "game/property_btn_bg_colorful_d.webp",
  "game/property_btn_bg_focus_colorful_d.webp",
  "game/property_btn_bg_disable_colorful_d.webp",
  "game/candidate_list_bg_colorful_d.webp",
  "game/candidate_safe_bg_colorful_d.webp",
  "game/on_rotate.webp",
  "game/progress_divider.png",
  "game/task.webp",
  "game_over/coin.webp",
  "purchase/ic_purchase_coin_add.png",
  "task/reward_box.webp",
];

/** Lets the browser fetch these pictures while the code is still loading. */
export const preloadPictures = (): Plugin => ({
  name: "first-pictures",
  apply: "build",
  transformIndexHtml: () =>
    firstPictures.map((picture) => ({
      tag: "link",
      attrs: { rel: "preload", as: "fetch", crossorigin: true, href: `/assets/images/${picture}` },
      injectTo: "head",
    })),
});
