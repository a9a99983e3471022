import { useEffect, useReducer } from "react";
import { providePackFiles } from "./provide-packs";

/** They stay for the whole run: whatever shows a picture may go while the browser still loads it. */
const addresses = new Map<string, string>();

/** The address of a picture that lies in a pack, once it is known. The path begins with the folder of the mode. */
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
