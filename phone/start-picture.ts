import { SplashScreen } from "@capacitor/splash-screen";

// The page already shows the same picture.
void SplashScreen.hide();
