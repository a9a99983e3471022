/*
 * Puts a yes-or-no question in front of a coin video and hands the answer back as a boolean.
 * `confirmVideoForCoins` first looks at remote config and at the stored opt-out, and opens the
 * dialog only if neither settles the matter. The dialog reports through `close`, while its
 * checkbox writes the opt-out straight to the preferences, where the next call finds it.
 */
import { useState } from "react";
import { Injector } from "../base/injector";
import { GameFreeCoinHintDialogConfig } from "../config/records/game-configs";
import { RemoteConfigUtils } from "../config/remote-config-utils";
import { DialogUtils } from "../kit/dialog-utils";
import { FitText } from "../kit/fit-text";
import { GreenButtonContainer } from "../kit/green-button-container";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { ThemeDialogContainer } from "../kit/theme-dialog-container";
import { preferenceKeys } from "../storage/preference-keys";
import { SharedPreferenceHelper } from "../storage/shared-preference-helper";
import { S } from "../texts/s";
import "../kit/quiet-button.css";
import "./free-coin-hint-dialog.css";

/** Asks whether the player wants to watch a video for these coins. Returns true if they have opted out of this. */
export async function confirmVideoForCoins(coins: number): Promise<boolean> {
  const { enable } = Injector.provide(RemoteConfigUtils).read(GameFreeCoinHintDialogConfig);
  const preferences = Injector.provide(SharedPreferenceHelper);
  // Remote config is tested first, so the preference isn't even read while the dialog is switched
  // off.
  if (!enable || (await preferences.read(preferenceKeys.isGameFreeCoinNextHint))) return true;
  const answer = await DialogUtils.showDialog<boolean>(
    (close) => <FreeCoinHintDialog coins={coins} close={close} />,
    { barrierColor: 0xa6000000 },
  );
  // An answer counts as consent only if it is exactly `true`; a dialog that ends without a value
  // means no.
  return answer === true;
}

interface FreeCoinHintDialogProps {
  coins: number;
  close: (isWanted: boolean) => void;
}

function FreeCoinHintDialog({ coins, close }: FreeCoinHintDialogProps) {
  // Can start unchecked, because the dialog is shown only while the stored opt-out isn't set.
  const [nextHint, setNextHint] = useState(false);
  const toggle = () => {
    setNextHint(!nextHint);
    // Stored on the tap itself, so the choice holds even if the player then gives up. Both writes
    // derive from the same rendered `nextHint`, which keeps the checkbox and the stored value
    // equal.
    void Injector.provide(SharedPreferenceHelper).write(preferenceKeys.isGameFreeCoinNextHint, !nextHint);
  };
  return (
    <ThemeDialogContainer className="coin-hint">
      <h1>{S.free_coin_hint_title(coins)}</h1>
      <div className="coin-hint-buttons">
        <TapEffectBtn onTap={() => close(false)}>
          <span className="quiet-button coin-hint-button">
            <FitText>{S.give_up}</FitText>
          </span>
        </TapEffectBtn>
        <TapEffectBtn onTap={() => close(true)}>
          <GreenButtonContainer className="coin-hint-button">
            <FitText>{S.confirm}</FitText>
          </GreenButtonContainer>
        </TapEffectBtn>
      </div>
      <TapEffectBtn role="checkbox" aria-checked={nextHint} onTap={toggle}>
        <span className="coin-hint-again" data-on={nextHint || undefined}>
          {S.free_coin_hint_content}
        </span>
      </TapEffectBtn>
    </ThemeDialogContainer>
  );
}
