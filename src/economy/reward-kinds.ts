import { S } from "../texts/s";

/** What the game needs to know about a prop for classic games. Players can buy missing props with coins. */
interface GamePropRecord {
  readonly picture: string;
  /** A character of the icon font, for its button beside the board. */
  readonly icon: string;
  /** The title of the dialog that offers one for a video. */
  readonly offer: () => string;
}

export const gameProps = {
  refresh: {
    picture: "assets/images/purchase/ic_coin_purchase_refresh.png",
    icon: "\ue810",
    offer: () => S.purchase_exchange_refresh,
  },
  rotate: {
    picture: "assets/images/purchase/ic_coin_purchase_rotate.png",
    icon: "\ue827",
    offer: () => S.purchase_exchange_rotate,
  },
} satisfies Record<string, GamePropRecord>;

export type GameProp = keyof typeof gameProps;
export const gamePropNames = Object.keys(gameProps) as readonly GameProp[];

export type Prop = GameProp | "hint";
/** The props that rewards can contain, in the order in which players see them. */
export const props: readonly Prop[] = [...gamePropNames, "hint"];

export const propPictures: Readonly<Record<Prop, string>> = {
  refresh: gameProps.refresh.picture,
  rotate: gameProps.rotate.picture,
  hint: "assets/images/purchase/ic_coin_purchase_hint.webp",
};

export type RewardKind = "coin" | Prop;
export const rewardKinds: readonly RewardKind[] = ["coin", ...props];
