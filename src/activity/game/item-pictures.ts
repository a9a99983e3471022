/** The picture of an item by its id: the daily challenge's item of that month. Unknown ids look like the first. */
export const itemPicture = (id: number): string =>
  `assets/images/challenge/gem/game_month_${id >= 1 && id <= 9 ? id : 1}_gem.webp`;
