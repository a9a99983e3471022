import { useEffect, useState } from "react";
import { providePackFiles } from "./provide-packs";

/** The address of a picture that lies in a pack, once it is known. The path begins with the folder of the mode. */
export function usePackPicture(path: string | undefined): string | undefined {
  const [picture, setPicture] = useState<{ path: string; address: string }>();
  useEffect(() => {
    if (!path) return undefined;
    let isWanted = true;
    void providePackFiles()
      .read(path)
      .then((file) => isWanted && file && setPicture({ path, address: URL.createObjectURL(file) }));
    return () => {
      isWanted = false;
    };
  }, [path]);
  useEffect(
    () => () => {
      if (picture) URL.revokeObjectURL(picture.address);
    },
    [picture],
  );
  return picture?.path === path ? picture?.address : undefined;
}
