import { observer } from "mobx-react-lite";
import { type CSSProperties, type ReactNode, useState } from "react";
import { gradientToCss } from "../base/colour";
import { Injector } from "../base/injector";
import { SettingStore } from "../config/setting-store";
import { DialogCloseButton } from "../kit/dialog-close-button";
import { DialogUtils } from "../kit/dialog-utils";
import { feedbackSwitches } from "../kit/feedback-switches";
import { FitText } from "../kit/fit-text";
import { ChevronIcon, HomeIcon, RestartIcon, ThemeIcon } from "../kit/icons";
import { Switch } from "../kit/switch";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { ThemeDialogContainer } from "../kit/theme-dialog-container";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";
import { AnalyticsUtil } from "../reporting/analytics-util";
import type { GameTheme } from "../skins/game-theme";
import { ThemeStore } from "../skins/theme-store";
import { S } from "../texts/s";
import "./game-menu-dialog.css";

type GameMenuResult = "restart" | "home";

/** Resolves with the player's choice, or `undefined` if they just close it. Some games have a fixed `theme`. */
export function showGameMenuDialog(theme?: GameTheme): Promise<GameMenuResult | undefined> {
  Injector.provide(AnalyticsUtil).logEvent("menu_dlg_imp");
  return DialogUtils.showFullScreenDialog<GameMenuResult>(
    (close) => <GameMenuPage theme={theme} close={close} />,
    "game_menu",
    { barrierColor: 0xb3000000 },
  );
}

/** In milliseconds. An earlier tap is the second one of a double tap on the menu button. */
const doubleTap = 400;

interface GameMenuPageProps {
  theme: GameTheme | undefined;
  close: (result?: GameMenuResult) => void;
}

const GameMenuPage = observer(({ theme, close }: GameMenuPageProps) => {
  const { gameOverButtonBgGradientColors } = theme ?? Injector.provide(ThemeStore).gameTheme;
  const style = { "--button": gradientToCss(gameOverButtonBgGradientColors) } as CSSProperties;
  const [openedAt] = useState(() => performance.now());
  const chooseTheme = () => {
    close();
    void Injector.provide(RouteUtils).push(routePaths.theme.path());
  };
  const tapBeside = (event: MouseEvent) => {
    const isControl = (event.target as Element).closest("button");
    if (!isControl && event.timeStamp - openedAt > doubleTap) close();
  };
  return (
    // A tap outside all controls closes the menu.
    <div className="game-menu" style={style} onClick={tapBeside}>
      <div className="game-menu-panel">
        <ThemeDialogContainer theme={theme} className="game-menu-card">
          <h1>
            <FitText>{S.game_menu}</FitText>
          </h1>
          {feedbackSwitches(Injector.provide(SettingStore)).map((row) => (
            <Row key={row.label} {...row} />
          ))}
          <Row colour="#fa4169" icon={<ThemeIcon />} label={S.setting_theme} onTap={chooseTheme} />
          <DialogCloseButton onTap={() => close()} />
        </ThemeDialogContainer>
        <footer>
          <TapEffectBtn aria-label={S.game_over_home} onTap={() => close("home")}>
            <span className="game-menu-button">
              <HomeIcon />
            </span>
          </TapEffectBtn>
          <TapEffectBtn onTap={() => close("restart")}>
            <span className="game-menu-button">
              <RestartIcon />
              {/* Labelled, because it ends the game. */}
              <FitText>{S.game_over_restart}</FitText>
            </span>
          </TapEffectBtn>
        </footer>
      </div>
    </div>
  );
});

interface RowProps {
  colour: string;
  icon: ReactNode;
  label: string;
  /** For switches. Other rows open a page. */
  isOn?: boolean;
  onTap: () => void;
}

function Row({ colour, icon, label, isOn, onTap }: RowProps) {
  const isSwitch = isOn !== undefined;
  return (
    <TapEffectBtn
      role={isSwitch ? "switch" : undefined}
      aria-checked={isOn}
      className="game-menu-line"
      onTap={onTap}
    >
      <span className="game-menu-row">
        <span className="game-menu-tile" style={{ background: colour }}>
          {icon}
        </span>
        <span className="game-menu-label">{label}</span>
        {isSwitch ? <Switch on={isOn} /> : <ChevronIcon />}
      </span>
    </TapEffectBtn>
  );
}
