import { observer } from "mobx-react-lite";
import { type CSSProperties, type ReactNode, useState } from "react";
import { argbToCss, gradientToCss } from "../base/colour";
import { Injector } from "../base/injector";
import { SettingStore } from "../config/setting-store";
import { DialogUtils } from "../kit/dialog-utils";
import { FitText } from "../kit/fit-text";
import {
  ChevronIcon,
  CloseIcon,
  HomeIcon,
  RestartIcon,
  SoundOffIcon,
  SoundOnIcon,
  ThemeIcon,
  VibrationOffIcon,
  VibrationOnIcon,
} from "../kit/icons";
import { ImageContainer } from "../kit/image-container";
import { Switch } from "../kit/switch";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { routePaths } from "../navigation/route-paths";
import { RouteUtils } from "../navigation/route-utils";
import { AnalyticsUtil } from "../reporting/analytics-util";
import type { GameTheme } from "../skins/game-theme";
import { ThemeStore } from "../skins/theme-store";
import { S } from "../texts/s";
import "../kit/dialog-head.css";
import "./game-menu-dialog.css";

type GameMenuResult = "restart" | "home";

/** Resolves with what the player wants of the game, or with nothing. It wears the game's own skin, where that has one. */
export function showGameMenuDialog(theme?: GameTheme): Promise<GameMenuResult | undefined> {
  Injector.provide(AnalyticsUtil).logEvent("menu_dlg_imp");
  return DialogUtils.showFullScreenDialog<GameMenuResult>(
    (close) => <GameMenuPage theme={theme} close={close} />,
    "game_menu",
    { barrierColor: "#000000b3" },
  );
}

/** In milliseconds. What follows the opening tap sooner is the second half of a double tap. */
const doubleTap = 400;

interface GameMenuPageProps {
  theme: GameTheme | undefined;
  close: (result?: GameMenuResult) => void;
}

const GameMenuPage = observer(({ theme, close }: GameMenuPageProps) => {
  const settings = Injector.provide(SettingStore);
  const gameTheme = theme ?? Injector.provide(ThemeStore).gameTheme;
  const { isEnabledSoundEffects, isEnabledVibrationEffects } = settings;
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
    // A tap that no control takes closes the menu.
    <div className="game-menu" style={coloursOf(gameTheme)} onClick={tapBeside}>
      <div className="game-menu-panel">
        <ImageContainer item={gameTheme.gameDialogBgColor} className="game-menu-card">
          <h1 className="dialog-title">
            <FitText>{S.game_menu}</FitText>
          </h1>
          <Row
            colour="#04de71"
            icon={isEnabledSoundEffects ? <SoundOnIcon /> : <SoundOffIcon />}
            label={S.setting_sound_effects}
            isOn={isEnabledSoundEffects}
            onTap={() => settings.switchSoundEffects(!isEnabledSoundEffects)}
          />
          <Row
            colour="#f5ac00"
            icon={isEnabledVibrationEffects ? <VibrationOnIcon /> : <VibrationOffIcon />}
            label={S.setting_vibration_effects}
            isOn={isEnabledVibrationEffects}
            onTap={() => settings.switchVibrationEffects(!isEnabledVibrationEffects)}
          />
          <Row colour="#fa4169" icon={<ThemeIcon />} label={S.setting_theme} onTap={chooseTheme} />
        </ImageContainer>
        <footer>
          <TapEffectBtn aria-label={S.game_over_home} onTap={() => close("home")}>
            <span className="game-menu-button">
              <HomeIcon />
            </span>
          </TapEffectBtn>
          <TapEffectBtn onTap={() => close("restart")}>
            <span className="game-menu-button">
              <RestartIcon />
              {/* It ends the game: nobody should have to guess that. */}
              <FitText>{S.game_over_restart}</FitText>
            </span>
          </TapEffectBtn>
        </footer>
        <TapEffectBtn aria-label={S.cancel} className="dialog-corner-close" onTap={() => close()}>
          <CloseIcon />
        </TapEffectBtn>
      </div>
    </div>
  );
});

interface RowProps {
  colour: string;
  icon: ReactNode;
  label: string;
  /** For rows that switch something. The others lead to a page. */
  isOn?: boolean;
  onTap: () => void;
}

function Row({ colour, icon, label, isOn, onTap }: RowProps) {
  const isSwitch = isOn !== undefined;
  return (
    <TapEffectBtn role={isSwitch ? "switch" : undefined} aria-checked={isOn} onTap={onTap}>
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

const coloursOf = (theme: GameTheme) =>
  ({
    "--icons": argbToCss(theme.gameMenuFontColor),
    "--title": gradientToCss(theme.gameDialogTitleBgColors),
    "--frame": argbToCss(theme.gameDialogTitleBgColors[0]),
    "--button": gradientToCss(theme.gameDialogBtnBgColors),
    "--text": argbToCss(theme.gameDialogBtnTextColor),
    "--row": argbToCss(theme.gameDialogMenuItemBgColor),
  }) as CSSProperties;
