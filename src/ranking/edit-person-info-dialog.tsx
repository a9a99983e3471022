/*
 * Shows a dialog for editing the player's nickname and avatar. The avatar is held in state, since
 * the preview and the picker both show it, whereas the name stays in the input element and is read
 * on confirming. Input is trimmed to the maximum length while typing, then checked once more
 * before it goes to the ranking store. Closing the dialog any other way discards both.
 */
import { useRef, useState } from "react";
import { addressOf } from "../base/address-of";
import { Injector } from "../base/injector";
import { DialogCloseButton } from "../kit/dialog-close-button";
import { DialogUtils } from "../kit/dialog-utils";
import { FitText } from "../kit/fit-text";
import { GreenButtonContainer } from "../kit/green-button-container";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { ThemeDialogContainer } from "../kit/theme-dialog-container";
import { showCommonToast } from "../kit/toast";
import { RankingStore } from "../player/ranking-store";
import { S } from "../texts/s";
import { AvatarPicker } from "./avatar-picker";
import { getRandomAvatarKey } from "./avatars";
import { readNickname, surplusBefore } from "./nickname";
import { UserAvatarWidget } from "./user-avatar-widget";
import "./edit-person-info-dialog.css";

/** Lets the player choose the name and avatar that others see. Only the button at the bottom saves them. */
export const showEditPersonInfoDialog = (): Promise<void> =>
  DialogUtils.showDialog<void>((close) => <EditPersonInfoDialog onClose={() => close()} />, {
    barrierColor: 0xb3000000,
  });

function EditPersonInfoDialog({ onClose }: { onClose: () => void }) {
  const ranking = Injector.provide(RankingStore);
  // An empty icon counts as none, hence `||`. The initializer runs only on the first render, so a
  // randomly suggested avatar doesn't change while the dialog is open.
  const [avatar, setAvatar] = useState(() => ranking.user?.userIcon || getRandomAvatarKey(Math.random));
  const field = useRef<HTMLInputElement>(null);
  // Saves name and avatar together and then closes. A refused name leaves the dialog open with
  // what was typed, and the avatar isn't saved either.
  const confirm = () => {
    const typed = field.current?.value ?? "";
    const name = readNickname(typed);
    if (!name) {
      // Two different hints: one for a name that can't be accepted, the other, also used as the
      // placeholder, for a field that is empty or holds only spaces.
      showCommonToast(typed.trim() ? S.input_nickname_wrong : S.personal_profile_nickname);
      return;
    }
    ranking.updateNickname(name, avatar);
    onClose();
  };
  return (
    <ThemeDialogContainer className="profile">
      <DialogCloseButton onTap={onClose} />
      <h1>
        <FitText smallest={12}>{S.personal_title}</FitText>
      </h1>
      <UserAvatarWidget avatar={avatar} size={50} />
      <label className="profile-name">
        <input
          ref={field}
          defaultValue={ranking.user?.userName}
          placeholder={S.personal_profile_nickname}
          aria-label={S.personal_profile_nickname}
          autoComplete="off"
          enterKeyHint="done"
          dir="auto"
          // Don't interrupt a keyboard that is still composing a character.
          onInput={({ currentTarget, isComposing }) => isComposing || refuseSurplus(currentTarget)}
          onCompositionEnd={({ currentTarget }) => refuseSurplus(currentTarget)}
          onKeyDown={({ key, currentTarget }) => key === "Enter" && currentTarget.blur()}
        />
        <img src={addressOf("assets/images/ranking/ic_change_name_pen.webp")} alt="" />
      </label>
      <AvatarPicker chosen={avatar} onChoose={setAvatar} />
      <TapEffectBtn onTap={confirm}>
        <GreenButtonContainer className="profile-confirm">
          <FitText>{S.extra_change_continue}</FitText>
        </GreenButtonContainer>
      </TapEffectBtn>
    </ThemeDialogContainer>
  );
}

/** Removes what exceeds the maximum length, at the caret. */
function refuseSurplus(field: HTMLInputElement): void {
  // Without a known caret, the surplus is taken from the end of the text.
  const caret = field.selectionEnd ?? field.value.length;
  // Cuts just before the caret, so that typing in the middle of a full name loses the new
  // characters and not the old ending. With the caret at 12 and a surplus of 2, characters 10 and
  // 11 go and the caret moves to 10. Without surplus the range is empty and nothing changes.
  field.setRangeText("", caret - surplusBefore(caret, field.value), caret, "end");
}
