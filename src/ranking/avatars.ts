import { type Random, randomItem } from "../base/random";

const keyOf = (number: number): string => `avatar_${number}.webp`;

/** The avatars that players can choose from. */
export const avatarKeys: readonly string[] = Array.from({ length: 22 }, (_, number) => keyOf(number));

/** One of these is suggested to players without an avatar. */
const defaultKeys = [0, 13, 14, 15, 16, 17, 18, 19, 20, 21].map(keyOf);

export const getRandomAvatarKey = (random: Random): string => randomItem(random, defaultKeys) ?? keyOf(0);

export function getUserAvatarPath(key: string): string {
  const number = Math.max(0, avatarKeys.indexOf(key));
  return `assets/images/ranking/avatar/avatar_${number}.webp`;
}
