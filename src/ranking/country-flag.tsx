import type { CSSProperties } from "react";
import "./country-flag.css";

/** A country's flag by its two letters. The globe behind it shows where there is none. */
export function CountryFlag({ code }: { code: string }) {
  const [column, row] = [0, 1].map((at) => code.toLowerCase().charCodeAt(at) - 97);
  const style = /^[a-z]{2}$/i.test(code) ? { "--column": column, "--row": row } : undefined;
  return <span className="country-flag" style={style as CSSProperties} />;
}
