import type { CSSProperties } from "react";
import countryList from "./country-list.json";
import { fromJSONAtlasAsMap } from "./texture-atlas";
import "./country-flag.css";

const flags = fromJSONAtlasAsMap(countryList);

/** A country's flag by its two letters. Without one, the globe behind it is visible. */
export function CountryFlag({ code }: { code: string }) {
  const flag = flags.get(code.toUpperCase());
  const style = flag && { "--across": flag.x / flag.w, "--down": flag.y / flag.h };
  return <span className="country-flag" style={style as CSSProperties} />;
}
