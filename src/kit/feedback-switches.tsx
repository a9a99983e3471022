import type { ReactNode } from "react";
import type { SettingStore } from "../config/setting-store";
import { S } from "../texts/s";
import { SoundOffIcon, SoundOnIcon, VibrationOffIcon, VibrationOnIcon } from "./icons";

interface SwitchRow {
  readonly icon: ReactNode;
  /** Of the tile that the icon may lie on. */
  readonly colour: string;
  readonly label: string;
  readonly isOn: boolean;
  readonly onTap: () => void;
}

/** What the player can switch of what they hear and feel, for the settings and the game's menu alike. */
export function feedbackSwitches(settings: SettingStore): SwitchRow[] {
  const { isEnabledSoundEffects: sounds, isEnabledVibrationEffects: vibration } = settings;
  return [
    {
      icon: sounds ? <SoundOnIcon /> : <SoundOffIcon />,
      colour: "#04de71",
      label: S.setting_sound_effects,
      isOn: sounds,
      onTap: () => settings.switchSoundEffects(!sounds),
    },
    {
      icon: vibration ? <VibrationOnIcon /> : <VibrationOffIcon />,
      colour: "#f5ac00",
      label: S.setting_vibration_effects,
      isOn: vibration,
      onTap: () => settings.switchVibrationEffects(!vibration),
    },
  ];
}
