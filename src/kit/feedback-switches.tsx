import type { ReactNode } from "react";
import type { SettingStore } from "../config/setting-store";
import { S } from "../texts/s";
import { SoundOffIcon, SoundOnIcon, VibrationOffIcon, VibrationOnIcon } from "./icons";

interface SwitchRow {
  readonly icon: ReactNode;
  /** For icons on a coloured tile. */
  readonly colour: string;
  readonly label: string;
  readonly isOn: boolean;
  readonly onTap: () => void;
}

/** The player's sound and vibration settings, shared by the settings page and the game's menu. */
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
