import { useEffect, useReducer } from "react";
import { providePackFiles } from "./provide-packs";

/** Object URLs are never revoked: a view may disappear while the browser is still loading its picture. */
const addresses = new Map<string, string>();

/** Returns the URL of a picture in a pack, once the file has been read. The path begins with the folder of the mode. */
export function usePackPicture(path: string | undefined): string | undefined {
  const [, renew] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    if (!path || addresses.has(path)) return undefined;
    let isWanted = true;
    void providePackFiles()
      .read(path)
      .then((file) => {
        if (file && !addresses.has(path)) addresses.set(path, URL.createObjectURL(file));
        if (isWanted) renew(undefined);
      });
    return () => {
      isWanted = false;
    };
  }, [path]);
  return path && addresses.get(path);
}
