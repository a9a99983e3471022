import { addressOf } from "../base/address-of";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import "./home-icon-btn.css";

interface HomeIconBtnProps {
  /** The name of a picture in assets/images/home/. */
  picture: string;
  label: string;
  /** Shows a red dot. */
  hasNews?: boolean;
  onTap: () => unknown;
}

/** One of the small buttons in home's top corner. */
export const HomeIconBtn = ({ picture, label, hasNews, onTap }: HomeIconBtnProps) => (
  <TapEffectBtn aria-label={label} onTap={onTap}>
    <span className="home-icon" data-news={hasNews || undefined}>
      <img src={addressOf(`assets/images/home/${picture}.webp`)} alt="" width="40" height="40" />
    </span>
  </TapEffectBtn>
);
