/**
 * Types the settings in `import.meta.env`. Declaring `strictImportMetaEnv` turns off Vite's
 * fallback for unknown keys, so a misspelt name is a type error.
 */
interface ViteTypeOptions {
  strictImportMetaEnv: unknown;
}

interface ImportMetaEnv {
  readonly VITE_SERVER?: string;
  readonly VITE_APP_ID?: string;
  readonly VITE_PACKS?: string;
  readonly VITE_SHARE_SITE?: string;
  readonly VITE_POLICY_SITE?: string;
  readonly VITE_DEBUG_CODE?: string;
  readonly VITE_SUPPORT_ADDRESS?: string;
  readonly VITE_TRANSLATOR_FORM?: string;
  readonly VITE_REMOTE_CONFIG?: string;
  readonly VITE_FIREBASE?: string;
  readonly VITE_PUSH_KEY?: string;
  readonly VITE_ADS?: string;
  /**
   * Accepts each name with this prefix, so a typo after it goes unnoticed by the compiler. As with
   * the other settings, the value may be `undefined`.
   */
  readonly [adSetting: `VITE_ADS_${string}`]: string | undefined;
  readonly VITE_SOCIAL_APP_ID?: string;
  readonly VITE_ATTRIBUTION_ANDROID_APP?: string;
  readonly VITE_ATTRIBUTION_ANDROID_PLACE_BLOCK_100?: string;
  readonly VITE_ATTRIBUTION_ANDROID_PLACE_BLOCK_200?: string;
  readonly VITE_ATTRIBUTION_ANDROID_PLACE_BLOCK_300?: string;
  readonly VITE_ATTRIBUTION_IOS_APP?: string;
  readonly VITE_ATTRIBUTION_IOS_PLACE_BLOCK_100?: string;
  readonly VITE_ATTRIBUTION_IOS_PLACE_BLOCK_200?: string;
  readonly VITE_ATTRIBUTION_IOS_PLACE_BLOCK_300?: string;
}
