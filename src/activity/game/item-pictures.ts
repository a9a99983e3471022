/** What levels collect, by its id: the stones of the year's first months. */
export const itemPictures: ReadonlyMap<number, string> = new Map(
  [1, 2, 3, 4, 5, 6, 7, 8, 9].map((id) => [id, `assets/images/challenge/gem/game_month_${id}_gem.webp`]),
);
