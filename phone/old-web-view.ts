import { firstPaint } from "./pictures";
import type { PhoneSettings } from "./settings";

/** The oldest supported version of Android's web view, as in `vite.config.ts`. On iOS, it is part of the system. */
export const oldestWebView = 110;

export const oldWebViewPage = "old-web-view.html";

const apps = { "Android System WebView": "com.google.android.webview", Chrome: "com.android.chrome" };

const link = ([name, id]: readonly [string, string]) =>
  `<a href="https://play.google.com/store/apps/details?id=${id}">${name}</a>`;

/** Replaces the game on a phone with an older web view, so it uses only old CSS. */
export const drawOldWebViewPage = ({ name, background }: PhoneSettings): string => `<!doctype html>
<html lang="en">
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width" />
  <title>${name}</title>
  <style>
    body {
      display: flex;
      flex-direction: column;
      align-items: center;
      justify-content: center;
      box-sizing: border-box;
      min-height: 100vh;
      margin: 0;
      padding: 24px;
      background: ${background};
      color: #fff;
      font: bold 18px/1.5 sans-serif;
      text-align: center;
    }
    p {
      max-width: 300px;
      margin: 24px 0 12px;
    }
    a {
      width: 260px;
      margin-top: 12px;
      padding: 12px 0;
      border-radius: 12px;
      background: #138a33;
      color: #fff;
      text-decoration: none;
    }
  </style>
  ${firstPaint().svg}
  <p>${name} needs newer versions of these two apps. Please update them, then start the game again.</p>
  ${Object.entries(apps).map(link).join("\n  ")}
  <script>
    Capacitor.Plugins.SplashScreen.hide();
  </script>
</html>
`;
