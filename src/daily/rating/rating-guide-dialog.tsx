/*
 * Shows the dialog that collects stars and the one that says thanks. RatingGuideDialog starts with
 * the stars alone; fewer than five turn it into a comment form, where the stars can still be
 * changed. Its result travels through close, which settles the promise of showRatingDialog.
 */
import { type ReactNode, useState } from "react";
import { addressOf } from "../../base/address-of";
import { deployment } from "../../device/deployment";
import { DialogCloseButton } from "../../kit/dialog-close-button";
import { DialogUtils } from "../../kit/dialog-utils";
import { FitText } from "../../kit/fit-text";
import { GreenButtonContainer } from "../../kit/green-button-container";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { ThemeDialogContainer } from "../../kit/theme-dialog-container";
import { S } from "../../texts/s";
import "./rating-guide-dialog.css";

/**
 * Resolves with the number of stars. Players who give fewer than five can add a comment; it stays on the screen if it
 * can't be sent. `onComment` returns whether it was.
 */
export const showRatingDialog = (
  onComment: (comment: string) => Promise<boolean>,
): Promise<number | undefined> =>
  DialogUtils.showDialog<number>((close) => <RatingGuideDialog close={close} onComment={onComment} />, {
    barrierDismissible: false,
  });

/**
 * Settles when the player taps the cross or the button. On iOS, startRatingGuide waits for this
 * before it calls rateApp.
 */
export const showThankYouDialog = (): Promise<void> =>
  DialogUtils.showDialog<void>(
    (close) => (
      <Card close={() => close()}>
        <img src={addressOf("assets/images/rating/ios_heart.webp")} alt="" height="80" />
        <h1>{S.thankYou}</h1>
        <p>{S.yourSupportMeansALot}</p>
        <RatingButton text={S.ok} onTap={() => close()} />
      </Card>
    ),
    { barrierDismissible: false },
  );

interface RatingGuideDialogProps {
  /**
   * Called without a number if the player leaves before choosing stars.
   */
  close: (stars?: number) => void;
  onComment: (comment: string) => Promise<boolean>;
}

function RatingGuideDialog({ close, onComment }: RatingGuideDialogProps) {
  const [stars, setStars] = useState(0);
  const [mayComment, setMayComment] = useState(false);
  const [comment, setComment] = useState("");
  // Closes with its parameter, because the state of the same name keeps the old number until the
  // next render. Without a support address a comment has nowhere to go, so fewer than five stars
  // close the dialog as well.
  const rate = (stars: number) => {
    setStars(stars);
    if (stars === 5 || !deployment.supportAddress) close(stars);
    else setMayComment(true);
  };
  // An empty comment closes the dialog without sending. Otherwise it closes only after onComment
  // returned true; after false, the form and its text stay for another try.
  const submit = async () => {
    if (!comment || (await onComment(comment))) close(stars);
  };
  if (!mayComment) {
    // No stars are chosen yet, so the cross resolves to undefined, which startRatingGuide treats
    // like any number other than five.
    return (
      <Card close={() => close()}>
        <h1>{S.HowRatingUs}</h1>
        <Stars stars={stars} onRate={rate} />
      </Card>
    );
  }
  // From here on the cross keeps the stars: leaving after a tap on 3 returns 3, and the comment
  // isn't sent. One to three stars get the apology, four the thanks.
  return (
    <Card close={() => close(stars)}>
      <h1>{stars < 4 ? S.sorryHearThat : S.thankYou}</h1>
      <p>{stars < 4 ? S.whatWrong : S.leaveYourOpinion}</p>
      <Stars stars={stars} onRate={rate} />
      <textarea
        className="gives-way"
        rows={4}
        placeholder={S.writeAComment}
        value={comment}
        onInput={(event) => setComment(event.currentTarget.value)}
      />
      <RatingButton text={S.submit} onTap={submit} />
    </Card>
  );
}

const Card = ({ close, children }: { close: () => void; children: ReactNode }) => (
  <ThemeDialogContainer className="rating">
    <DialogCloseButton onTap={close} />
    {children}
  </ThemeDialogContainer>
);

const pictureOf = (look: "full" | "empty"): string => addressOf(`assets/images/rating/rating_${look}.webp`);

/**
 * A rating of 3 fills the stars 1 to 3 and leaves 4 and 5 empty; 0 leaves the whole row empty.
 */
const Stars = ({ stars, onRate }: { stars: number; onRate: (stars: number) => void }) => (
  <div className="rating-stars">
    {[1, 2, 3, 4, 5].map((star) => (
      <TapEffectBtn key={star} aria-label={`${star}`} onTap={() => onRate(star)}>
        <img src={pictureOf(star <= stars ? "full" : "empty")} alt="" />
      </TapEffectBtn>
    ))}
  </div>
);

const RatingButton = ({ text, onTap }: { text: string; onTap: () => unknown }) => (
  <TapEffectBtn onTap={onTap}>
    <GreenButtonContainer className="rating-button">
      <FitText>{text}</FitText>
    </GreenButtonContainer>
  </TapEffectBtn>
);
