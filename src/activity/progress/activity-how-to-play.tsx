/*
 * Opens a full-screen dialog that explains activities with three captioned pictures, joined by
 * arrows, and a button below them. The dialog passes its close function down to that button, and
 * callers get a promise from the dialog helper.
 */
import { addressOf } from "../../base/address-of";
import { BorderedText } from "../../kit/bordered-text";
import { DialogUtils } from "../../kit/dialog-utils";
import { FitText } from "../../kit/fit-text";
import { GreenButtonContainer } from "../../kit/green-button-container";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { S } from "../../texts/s";
import "../../kit/design-size.css";
import "./activity-how-to-play.css";

/** Explains activities in three steps. */
export const showActivityHowToPlay = (): Promise<void> =>
  DialogUtils.showFullScreenDialog<void>(
    (close) => <ActivityHowToPlay close={close} />,
    "activity_how_to_play",
    { barrierColor: 0xe6000000, transition: { name: "fade", milliseconds: 400 } },
  );

/**
 * Declared after the function that shows it, which works because the dialog's builder refers to it
 * only when called, after the module has loaded.
 */
const ActivityHowToPlay = ({ close }: { close: () => void }) => (
  <div className="how-to-play design-size">
    <BorderedText className="how-to-play-title">
      <FitText>{S.setting_how_to_play}</FitText>
    </BorderedText>
    <div className="how-to-play-steps">
      <Step picture="tutorial1" text={S.activity_tutorial_1} />
      <Arrow />
      <Step picture="tutorial2" text={S.activity_tutorial_2} />
      <Arrow />
      <Step picture="tutorial3" text={S.activity_tutorial_3} />
    </div>
    <TapEffectBtn onTap={close}>
      <GreenButtonContainer className="how-to-play-button">
        <FitText>{S.iKnow}</FitText>
      </GreenButtonContainer>
    </TapEffectBtn>
  </div>
);

/**
 * The empty alt text makes screen readers skip the arrow, which only decorates.
 */
const Arrow = () => (
  <img src={addressOf("assets/images/activity/tutorial4.webp")} alt="" className="how-to-play-arrow" />
);

/**
 * The picture is a bare name, to which the folder and extension are added: "tutorial1" becomes
 * assets/images/activity/tutorial1.webp. Its alt text is empty because the caption beside it
 * carries the meaning.
 */
const Step = ({ picture, text }: { picture: string; text: string }) => (
  <figure className="how-to-play-step">
    <img src={addressOf(`assets/images/activity/${picture}.webp`)} alt="" />
    <BorderedText strokeWidth={3}>
      <FitText smallest={16}>{text}</FitText>
    </BorderedText>
  </figure>
);
