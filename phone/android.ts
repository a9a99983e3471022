/*
 * Turns a Capacitor project for Android into the game's own, by changing its Gradle files,
 * manifest, styles, main activity and pictures to fit the settings. Removing the template's
 * pictures is a step for new projects, and the plugins' build files are patched separately, from
 * the list in capacitor.settings.gradle. Many changes are named parts beside a text of the
 * template, and get an empty text when their service or account is absent. Paths are relative, so
 * the code has to run from the directory that contains android/.
 */
import { copyFileSync, cpSync, mkdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { setManifest } from "./android-manifest";
import { edit, replaced, writeOwnPart } from "./edit";
import { copyCode } from "./native-code";
import { androidPictures } from "./pictures";
import { type Service, services, servicesOf } from "./services";
import type { PhoneSettings } from "./settings";

export const place = "android/, for Android Studio";

const app = "android/app";
const resources = `${app}/src/main/res`;
const densities = ["mdpi", "hdpi", "xhdpi", "xxhdpi", "xxxhdpi"];

/** Removes the template's pictures from a new project. */
export function clearTemplate(): void {
  // Three kinds in five densities give 15 folders, from drawable-land-mdpi to mipmap-xxxhdpi.
  const pictures = ["drawable-land", "drawable-port", "mipmap"].flatMap((kind) =>
    densities.map((density) => `${kind}-${density}`),
  );
  // Without the force option, a missing folder is an error, so a second run on the same project
  // fails.
  for (const folder of ["drawable", "drawable-v24", ...pictures])
    rmSync(`${resources}/${folder}`, { recursive: true });
}

export async function setUp(settings: PhoneSettings): Promise<void> {
  const present = servicesOf(settings);
  // The patterns also match the values of an earlier run, so changed settings replace them. The
  // version code is a bare number, while the other two are quoted.
  edit(`${app}/build.gradle`, (text) =>
    replaced(
      text,
      [/applicationId ".*"/, `applicationId "${settings.id}"`],
      [/versionCode \w+/, `versionCode ${settings.build}`],
      [/versionName ".*"/, `versionName "${settings.version}"`],
    ),
  );
  setManifest(settings, present);
  setLooks(settings);
  setCode(present);
  setCloudServices(settings);
  await drawPictures();
}

function setLooks({ background }: PhoneSettings): void {
  writeFileSync(
    `${resources}/values/start.xml`,
    `<resources>\n    <color name="start">${background}</color>\n</resources>\n`,
  );
  const styles = `${resources}/values/styles.xml`;
  // The template's start picture fills the screen.
  edit(styles, (text) => text.replace(/\s*<item name="android:background">@drawable\/splash<\/item>/, ""));
  writeOwnPart(
    styles,
    "ground",
    '<style name="AppTheme.NoActionBar" parent="Theme.AppCompat.DayNight.NoActionBar">',
    '        <item name="android:windowBackground">@color/start</item>',
  );
  // The last item names the theme that takes over after the start screen. It is the one that got
  // its background above, so the color stays the same.
  writeOwnPart(
    styles,
    "start picture",
    '<style name="AppTheme.NoActionBarLaunch" parent="Theme.SplashScreen">',
    `        <item name="windowSplashScreenBackground">@color/start</item>
        <item name="windowSplashScreenAnimatedIcon">@drawable/splash</item>
        <item name="postSplashScreenTheme">@style/AppTheme.NoActionBar</item>`,
  );
  // The manifest refers to both files by these names. Android 12 and later read the first one, and
  // older versions the other.
  for (const file of ["backup.xml", "old_backup.xml"])
    copyFileSync(`phone/native/${file}`, `${resources}/xml/${file}`);
}

function setCode(present: readonly Service[]): void {
  // The namespace is both the package of the Java code and its folder: com.example.game leads to
  // java/com/example/game.
  const [, home = ""] = /namespace = "(.*)"/.exec(readFileSync(`${app}/build.gradle`, "utf8")) ?? [];
  const code = `${app}/src/main/java/${home.replaceAll(".", "/")}`;
  const activity = `${code}/MainActivity.java`;
  // A recreated activity gets its old intent again, and would follow the same link twice. The
  // saved state reveals an activity that the system restores, and the flag reveals a start from
  // the list of recent apps.
  writeOwnPart(
    activity,
    "links",
    "protected void onCreate(Bundle savedInstanceState) {",
    `        // An app that comes back from the list of recent ones has followed the link that once opened it.
        int flags = getIntent().getFlags();
        boolean isBack = (flags & android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0;
        if (savedInstanceState != null || isBack) getIntent().setData(null);`,
  );
  writeOwnPart(
    activity,
    "screen",
    "EdgeToEdge.enable(this);",
    `        // The game measures its texts by the screen, whatever size the phone is set to.
        if (getBridge() != null) getBridge().getWebView().getSettings().setTextZoom(100);
        // Bars that a swipe brings back go again.
        androidx.core.view.WindowCompat.getInsetsController(getWindow(), getWindow().getDecorView())
            .setSystemBarsBehavior(
                androidx.core.view.WindowInsetsControllerCompat.BEHAVIOR_SHOW_TRANSIENT_BARS_BY_SWIPE
            );`,
  );
  // The Java class, the call to it and the library it needs all depend on this one value, since
  // the call doesn't compile without the class.
  const hasSocial = present.includes(services.social);
  copyCode("SocialEvents.java", code, hasSocial, home);
  writeOwnPart(
    activity,
    "social events",
    "super.onCreate(savedInstanceState);",
    hasSocial ? "        SocialEvents.awaitConsent(this);" : "",
  );
  // The plugin's default is the first version of the consent SDK, which read the advertising id before asking.
  writeOwnPart(
    "android/variables.gradle",
    "consent form",
    "ext {",
    present.includes(services.ads) ? "    UMP_VERSION = '4.0.0'" : "",
  );
  // The plugin doesn't expose the SDK to the app's own code.
  writeOwnPart(
    `${app}/build.gradle`,
    "social events",
    "dependencies {",
    hasSocial ? "    implementation 'com.facebook.android:facebook-core:18.+'" : "",
  );
  // Keeps the code shrinker from removing or renaming classes in the packages that the present
  // services list. The package a.b gives -keep class a.b.** { *; }.
  const kept = present.flatMap(({ kept = [] }) => kept).map((name) => `-keep class ${name}.** { *; }`);
  // Hides the exported constant of the same name within this function.
  const place = "# Add project specific ProGuard rules here.";
  writeOwnPart(`${app}/proguard-rules.pro`, "services", place, kept.join("\n"));
}

/** Some plugins were made for an older Android Gradle plugin. The project's version rejects these two lines. */
export function finish(): void {
  const list = readFileSync("android/capacitor.settings.gradle", "utf8");
  // The list is in android/, so its ../ leads to the directory that this code runs from:
  // '../node_modules/x/android' gives node_modules/x/android.
  for (const [, folder] of list.matchAll(/new File\('\.\.\/(.*)'\)/g))
    edit(`${folder}/build.gradle`, (text) =>
      text
        .replace("'proguard-android.txt'", "'proguard-android-optimize.txt'")
        .replace(/^apply plugin: 'kotlin-android'/m, "if (!extensions.findByName('kotlin')) $&"),
    );
}

/** The template finds google-services.json by itself. Crash reports need another Gradle plugin. */
function setCloudServices({ accountFile }: PhoneSettings): void {
  const file = `${app}/google-services.json`;
  // Without an account, the copy from an earlier run has to go too. There may be none, which force
  // accepts.
  if (accountFile) copyFileSync(accountFile, file);
  else rmSync(file, { force: true });
  // This makes the Gradle plugin available, and the part below applies it. Applying it without
  // this line would fail the build, so both depend on the same setting.
  writeOwnPart(
    "android/build.gradle",
    "crash reports",
    "dependencies {",
    accountFile ? "        classpath 'com.google.firebase:firebase-crashlytics-gradle:3.+'" : "",
  );
  // The text that marks the place spans two lines, up to the brace that closes the block.
  writeOwnPart(
    `${app}/build.gradle`,
    "crash reports",
    "Push Notifications won't work\")\n}",
    accountFile ? "apply plugin: 'com.google.firebase.crashlytics'" : "",
  );
}

async function drawPictures(): Promise<void> {
  for (const name of ["ic_launcher", "ic_launcher_round"])
    cpSync("phone/native/icon.xml", `${resources}/mipmap-anydpi-v26/${name}.xml`);
  // One density is enough, since Android scales these pictures down for other screens.
  const folder = `${resources}/drawable-xxxhdpi`;
  mkdirSync(folder, { recursive: true });
  for (const [file, draw] of Object.entries(androidPictures))
    writeFileSync(`${folder}/${file}`, await draw());
}
