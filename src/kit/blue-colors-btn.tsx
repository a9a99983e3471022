import type { ReactNode } from "react";
import { TapEffectBtn } from "./tap-effect-btn";
import "./blue-colors-btn.css";

/** The big blue button that hands over a reward. */
export function BlueColorsBtn({ onTap, children }: { onTap: () => unknown; children: ReactNode }) {
  return (
    <TapEffectBtn onTap={onTap}>
      <span className="blue-btn">{children}</span>
    </TapEffectBtn>
  );
}
