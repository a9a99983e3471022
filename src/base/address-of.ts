/** The URL of a file that comes with the game. */
export const addressOf = (path: string): string => import.meta.env.BASE_URL + path;
