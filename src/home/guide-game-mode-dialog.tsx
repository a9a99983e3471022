/*
 * Lets a new player pick the game to start with and hands its address back to the caller. The
 * classic game is a constant here and is listed after the alternatives passed in. The dialog's
 * promise settles through one close callback, which carries an address after a choice and nothing
 * after the close button.
 */
import { observer } from "mobx-react-lite";
import { useEffect } from "react";
import { addressOf } from "../base/address-of";
import { Injector } from "../base/injector";
import { BorderedText } from "../kit/bordered-text";
import { DialogCloseButton } from "../kit/dialog-close-button";
import { DialogUtils } from "../kit/dialog-utils";
import { FitText } from "../kit/fit-text";
import { GreenButtonContainer } from "../kit/green-button-container";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { ThemeDialogContainer } from "../kit/theme-dialog-container";
import { routePaths } from "../navigation/route-paths";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { ThemeStore } from "../skins/theme-store";
import { S } from "../texts/s";
import type { FirstGame } from "./home-parts";
import "./guide-game-mode-dialog.css";

/**
 * Picture and title are functions, so they are read while the dialog renders, with the theme and
 * texts of that moment, and not when the module loads.
 */
const classic: FirstGame = {
  mode: "endless",
  picture: () => Injector.provide(ThemeStore).gameTheme.chooseThemePic,
  title: () => S.game_classic,
  address: routePaths.endless.path(),
};

/** Resolves to the address of a new player's first game, or to `undefined` if they choose none. */
export async function chooseFirstGame(others: readonly FirstGame[]): Promise<string | undefined> {
  // With no alternatives there is nothing to choose, so the classic address comes back without a
  // dialog. One alternative already gives a dialog with two games.
  if (others.length === 0) return classic.address;
  return DialogUtils.showFullScreenDialog<string>(
    (close) => <GuideGameModeDialog games={[...others, classic]} close={close} />,
    "game_mode_guide_dialog",
    { barrierColor: 0xb3000000 },
  );
}

interface GuideGameModeDialogProps {
  games: readonly FirstGame[];
  /**
   * Settles the promise of chooseFirstGame. Leaving out the address means that no game was chosen.
   */
  close: (address?: string) => void;
}

const GuideGameModeDialog = observer(({ games, close }: GuideGameModeDialogProps) => {
  const analytics = Injector.provide(AnalyticsUtil);
  useEffect(() => analytics.logPageView(), [analytics]);
  // Both analytics calls come before closing and carry the mode, while the caller only receives
  // the address. The close button bypasses this, so dismissing the dialog records no choice.
  const choose = ({ mode, address }: FirstGame) => {
    analytics.setUserProperty("game_mode_guide", mode);
    analytics.logUserAction("game_mode_guide_clk", mode);
    close(address);
  };
  return (
    <div className="game-modes">
      <ThemeDialogContainer className="game-modes-panel">
        <h1>
          <FitText>{S.daily_challenge_btn}</FitText>
        </h1>
        {games.map((game) => (
          <div key={game.mode} className="dialog-panel game-mode">
            <img src={addressOf(game.picture())} alt="" />
            <div>
              <FitText>
                <BorderedText>{game.title()}</BorderedText>
              </FitText>
              <TapEffectBtn onTap={() => choose(game)}>
                <GreenButtonContainer>
                  <FitText>{S.daily_task_btn_play}</FitText>
                </GreenButtonContainer>
              </TapEffectBtn>
            </div>
          </div>
        ))}
        <DialogCloseButton onTap={() => close()} />
      </ThemeDialogContainer>
    </div>
  );
});
