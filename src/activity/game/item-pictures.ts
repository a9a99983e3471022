/** What levels collect, by its id: the stones of the year's first months. Any other id looks like the first. */
export const itemPicture = (id: number): string =>
  `assets/images/challenge/gem/game_month_${id >= 1 && id <= 9 ? id : 1}_gem.webp`;
