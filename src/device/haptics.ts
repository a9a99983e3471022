import { Capacitor } from "@capacitor/core";
import { Haptics, ImpactStyle, NotificationType } from "@capacitor/haptics";

/** From a light tap to two and three short ones. */
const taptics = {
  peek: () => Haptics.impact({ style: ImpactStyle.Light }),
  pop: () => Haptics.impact({ style: ImpactStyle.Medium }),
  cancelled: () => Haptics.notification({ type: NotificationType.Success }),
  tryAgain: () => Haptics.notification({ type: NotificationType.Error }),
};

export type TapticType = keyof typeof taptics;

/** Browsers load the vibration code at its first use, which is too late for a touch. */
export const prepareToVibrate = (): Promise<void> => Haptics.selectionEnd();

/** Does nothing on a device that can't vibrate, nor before the first touch, as browsers forbid it. */
export async function vibrate(type: TapticType): Promise<void> {
  const mayVibrate = "vibrate" in navigator && navigator.userActivation?.hasBeenActive !== false;
  if (Capacitor.isNativePlatform() || mayVibrate) await taptics[type]();
}
