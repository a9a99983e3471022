import { SplashScreen } from "@capacitor/splash-screen";

// The page shows the same picture by now.
void SplashScreen.hide();
