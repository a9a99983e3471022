/** The props that rewards hold, with their pictures, in the order in which players see them. */
export const propPictures = {
  refresh: "assets/images/purchase/ic_coin_purchase_refresh.png",
  rotate: "assets/images/purchase/ic_coin_purchase_rotate.png",
  hint: "assets/images/purchase/ic_coin_purchase_hint.webp",
};

export type Prop = keyof typeof propPictures;
export const props = Object.keys(propPictures) as readonly Prop[];

/** Those that help in a classic game: coins pay for what the player lacks. */
export type GameProp = "rotate" | "refresh";

export type RewardKind = "coin" | Prop;
export const rewardKinds: readonly RewardKind[] = ["coin", ...props];
