import type { ReactNode } from "react";
import { FitText } from "../kit/fit-text";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import "../kit/gradient-box.css";
import "./home-box.css";

interface HomeBoxProps {
  colour: "purple" | "blue";
  picture: string;
  title: string;
  /** A line below the title, for progress or remaining time. */
  detail?: ReactNode;
  onTap?: () => unknown;
}

/** The button for a mode that shares its row with others. */
export const HomeBox = ({ colour, picture, title, detail, onTap }: HomeBoxProps) => (
  <TapEffectBtn onTap={onTap}>
    <span className={`gradient-box home-box home-box-${colour}`}>
      <img src={picture} alt="" />
      <FitText smallest={12} className="home-box-title">
        {title}
      </FitText>
      {detail !== undefined && (
        <FitText smallest={8}>
          <bdi>{detail}</bdi>
        </FitText>
      )}
    </span>
  </TapEffectBtn>
);
