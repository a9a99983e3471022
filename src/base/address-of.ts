/** Where the browser finds a packaged file. */
export const addressOf = (path: string): string => import.meta.env.BASE_URL + path;
