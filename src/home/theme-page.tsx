import { observer } from "mobx-react-lite";
import { useEffect } from "react";
import { AdsStore } from "../ads/ads-store";
import { addressOf } from "../base/address-of";
import { argbToCss } from "../base/colour";
import { Injector } from "../base/injector";
import { SoundUtil } from "../feedback/sound-util";
import { BackBtnV2 } from "../kit/back-btn-v2";
import { BlockAppBar } from "../kit/block-app-bar";
import { chooseByArrowKey } from "../kit/choose-by-arrow-key";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { LevelInfo } from "../player/level-info";
import { RankingStore } from "../player/ranking-store";
import type { GameTheme } from "../skins/game-theme";
import { GameThemes } from "../skins/game-themes";
import { ThemeStore } from "../skins/theme-store";
import { S } from "../texts/s";
import "./theme-page.css";

const skins = [...GameThemes.themes.values()].sort(
  (a, b) => a.chooseThemeUnLockLevel - b.chooseThemeUnLockLevel,
);

const backgrounds = skins.flatMap(({ gameBgColor, appBgColor = gameBgColor }) =>
  appBgColor.themeType === "png" ? [appBgColor.pngPath] : [],
);

/** All skins: the player can choose those that their level has unlocked. */
export const ThemePage = observer(() => {
  useEffect(() => void Injector.provide(AdsStore).showInterstitial("theme_page"), []);
  // Preload the backgrounds: the page uses a skin's as soon as it is chosen.
  useEffect(() => {
    for (const path of backgrounds) new Image().src = addressOf(path);
  }, []);
  return (
    <main className="theme-page">
      <BlockAppBar title={S.choose_theme} leading={<BackBtnV2 />} />
      <div
        className="theme-page-skins"
        role="radiogroup"
        aria-label={S.choose_theme}
        onKeyDown={chooseByArrowKey}
      >
        {skins.map((skin) => (
          <Skin key={skin.name} skin={skin} />
        ))}
      </div>
    </main>
  );
});

const Skin = observer(({ skin }: { skin: GameTheme }) => {
  const themes = Injector.provide(ThemeStore);
  const { level } = Injector.provide(RankingStore).levelInfo;
  const isActive = skin === themes.gameTheme;
  const isUnlocked = themes.unLockThemeList.includes(skin.name) || level >= skin.chooseThemeUnLockLevel;

  const name = skin.name.replaceAll("_", " ");
  const picture = <img src={addressOf(skin.chooseThemePic)} alt={name} className="skin-picture" />;
  if (!isActive && !isUnlocked) {
    return (
      <div className="skin">
        {picture}
        <Lock level={LevelInfo.getLevelInfo(skin.chooseThemeUnLockLevel)} />
      </div>
    );
  }
  const putOn = () => {
    Injector.provide(SoundUtil).playOnThemeChanged();
    void themes.changeTheme(skin.name);
  };
  const mark = isActive ? "assets/images/theme/selected.png" : "assets/images/theme/unselected.png";
  return (
    <TapEffectBtn role="radio" aria-checked={isActive} onTap={putOn}>
      <span className="skin">
        {picture}
        <img src={addressOf(mark)} alt="" className="skin-mark" />
      </span>
    </TapEffectBtn>
  );
});

const Lock = ({ level: { name, textColor } }: { level: LevelInfo }) => (
  <div className="skin-lock" style={{ color: argbToCss(textColor) }}>
    <img src={addressOf("assets/images/ranking/lock.png")} alt="" />
    {S.choose_theme_lock(name.replace(" ", "\u00a0"))}
  </div>
);
