/** A picture on a sheet of many, in the sheet's own pixels. */
interface Sprite {
  readonly x: number;
  readonly y: number;
  readonly w: number;
  readonly h: number;
}

interface TextureAtlas {
  readonly frames: Readonly<Record<string, { readonly frame: Sprite }>>;
}

/** The pictures of a sheet by their file names, without extensions. */
export const fromJSONAtlasAsMap = ({ frames }: TextureAtlas): ReadonlyMap<string, Sprite> =>
  new Map(Object.entries(frames).map(([file, { frame }]) => [file.replace(/\.[^.]*$/, ""), frame]));
