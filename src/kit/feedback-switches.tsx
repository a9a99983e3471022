import type { ReactNode } from "react";
import type { SettingStore } from "../config/setting-store";
import { S } from "../texts/s";
import { SoundOffIcon, SoundOnIcon, VibrationOffIcon, VibrationOnIcon } from "./icons";

interface SwitchRow {
  readonly icon: ReactNode;
  readonly label: string;
  readonly isOn: boolean;
  readonly onTap: () => void;
}

/** What the player can switch of what they hear and feel: each list shows it in rows of its own. */
export function feedbackSwitches(settings: SettingStore): SwitchRow[] {
  const { isEnabledSoundEffects: sounds, isEnabledVibrationEffects: vibration } = settings;
  return [
    {
      icon: sounds ? <SoundOnIcon /> : <SoundOffIcon />,
      label: S.setting_sound_effects,
      isOn: sounds,
      onTap: () => settings.switchSoundEffects(!sounds),
    },
    {
      icon: vibration ? <VibrationOnIcon /> : <VibrationOffIcon />,
      label: S.setting_vibration_effects,
      isOn: vibration,
      onTap: () => settings.switchVibrationEffects(!vibration),
    },
  ];
}
