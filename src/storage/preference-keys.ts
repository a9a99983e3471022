import { array, boolean, type GenericSchema, number, string } from "valibot";
import { storedKey } from "./stored-key";

const flag = boolean();
const text = string();
const texts: GenericSchema<unknown, readonly string[]> = array(string());
const numbers: GenericSchema<unknown, readonly number[]> = array(number());

/**
 * How many games or levels the player has finished in each mode; the jigsaw has one count for each of its two
 * catalogues. The first finished game of any mode starts the weekly event.
 */
export const finishedGames = {
  endless: storedKey("game_over_count", number(), 0),
  daily: storedKey("game_over_count_daily", number(), 0),
  activity: storedKey("activity_game_count", number(), 0),
  local_v3: storedKey("casual_game_max_index_local_v3", number(), 0),
  local_v4: storedKey("casual_game_max_index_local_v4", number(), 0),
};

/**
 * The plain values in the preferences: name on the phone, type, and default if there is one. The key of a record is
 * next to the record's schema, made with `storedKey` in the same way. Times are milliseconds since the epoch unless
 * the line says otherwise; dates are numbers like 20240131.
 */
export const preferenceKeys = {
  // Puzzle
  candidatesShownHistory: storedKey("game_candidates_shown_history", texts, [
    "1",
    "1,1",
    "1,1,1",
    "1,1,1,1",
    "1,1,1,1,1",
    "1,1|1,1",
    "1,1,1|1,1,1|1,1,1",
    "1,1|1,0",
    "1,1|1,0|1,0",
    "1,1|0,1|0,1",
    "1,1,1|1,0,0|1,0,0",
  ]),
  gameAccumulateStepCount: storedKey("game_accumulate_step_count", number(), 0),
  firstFillEvent: storedKey("first_fill_event", flag, true),
  firstWipeEvent: storedKey("first_wipe_event", flag, true),
  wipeEventEt: storedKey("wipe_event_et", number(), 0),
  wipeEventEl: storedKey("wipe_event_el", number(), 0),
  wipeEventMle: (lines: number) => storedKey(`wipe_event_mle_${lines}`, number(), 0),
  wipeEventCombo: storedKey("wipe_event_combo", number(), 0),
  isActiveSkilledUser: storedKey("game_active_skilled_user", flag),
  holderFreeRemain: storedKey("game_holder_free_remain", number()),
  holderUseCount: storedKey("game_holder_use_count", number()),
  isCandidateCanRotate: storedKey("candidate_can_rotate", flag, true),

  // Installation
  firstInstallTime: storedKey("firstInstallTime", number(), 0),
  activeDaysAccumulate: storedKey("active_days_accumulate", texts),

  // App
  notFirstPlay: storedKey("not_first_play", flag),
  /** The player has finished the lessons, but remote configuration hasn't said yet whether that earns props. */
  isBetaGrantDue: storedKey("beta_grant_due", flag, false),
  currentTheme: storedKey("current_theme", text),
  unLockThemes: storedKey("current_unlock_themes", texts),
  currentLanguage: storedKey("current_language", text),
  soundEffects: storedKey("sound_effects", flag),
  vibrationEffects: storedKey("vibration_effects", flag),
  debugEnable: storedKey("debug_enable", flag, false),
  debugInfoVisible: storedKey("debug_info_visible", flag, false),
  acceptPrivacy: storedKey("pref_accepted_privacy", flag, false),
  /** The player has refused consent: outside services receive nothing. */
  refusedReports: storedKey("pref_refused_reports", flag, false),
  latestShownFundingChoicesTime: storedKey("latest_shown_funding_choices_time", number(), 0),

  // Analytics, ads and shop
  googleDmaResult: storedKey("google_dma_result", text, ""),
  latestLtDate: storedKey("latest_lt_date", number()),
  ltDays: storedKey("lt_days", number(), 0),
  adPreviousLtv: storedKey("ad_previous_ltv", number(), 0),
  adPreviousLtvDate: storedKey("ad_previous_ltv_date", number(), 0),
  adTotalRevenue020: storedKey("ad_total_revenue_020", number(), 0),
  adTotalRevenue001: storedKey("ad_total_revenue", number(), 0),
  adDebug: storedKey("ad_debug_enable", flag, false),
  earnFreeCoinsTime: storedKey("earn_free_coins_time", number()),
  earnFreeCoinsDayCount: storedKey("earn_free_coins_count", number(), 0),
  watchAdEarnCoinsCount: storedKey("watch_ad_earn_coins_count", number(), 0),
  earnFreeCoinsBtnTime: storedKey("earn_free_coins_btn_time", number(), -1),
  isShowedPropertyGuide: storedKey("property_guide_showed", flag),

  // Classic game
  firstPlayEndless: storedKey("first_play_endless", flag, true),
  firstPlayDailyChallenge: storedKey("first_play_daily_challenge", flag, true),
  dailyUserGuide: storedKey("daily_user_guide", flag, true),
  gameBestShowedHistory: storedKey("game_best_score_showed_history", text, ""),
  gameRoundUpgradeCount: storedKey("game_round_upgrade_count", number(), 0),
  isGameFreeCoinNextHint: storedKey("game_free_coin_next_hint", flag),
  isFirstCompleteTaskForGuide: storedKey("task_first_complete_guide", flag, true),

  // Jigsaw
  currentCasualGameIndex: (catalogue: string) =>
    storedKey(`current_casual_game_index_${catalogue}`, number(), 0),
  blockJigsawVersion: storedKey("block_jigsaw_version", number()),
  isCasualGameGuideReward: storedKey("game_casual_guide_reward", flag, false),

  // Activity
  activityVersion: storedKey("activity_version", number(), 0),
  /** Seconds since the epoch. */
  activityFirstShowAt: storedKey("activity_first_show_at", number(), 0),

  // Daily features
  curDailyTaskTime: storedKey("task_cur_daily_time", number(), 0),
  dailyShowRewardProp: storedKey("task_daily_show_reward_prop", flag, false),
  isClaimedGrandReward: storedKey("claim_daily_grand_reward", flag, false),
  isFirstClickTaskRetry: storedKey("task_first_click_retry", flag, true),
  isFirstClickTaskClaim: storedKey("task_first_click_claim", flag, true),
  isChallengeFirstRewarded: storedKey("game_challenge_first_rewarded", flag, true),
  signInContinuesDays: storedKey("signin_continues_days", number()),
  signInLastTime: storedKey("signin_last_time", number(), 0),
  /** The day numbers of all claims. */
  signInDays: storedKey("signin_days", numbers),
  dailyRewardLastTime: storedKey("daily_reward_auto_show__time", number()),
  isRatingDone: storedKey("rating_done", flag, false),
  ratingLastPopAt: storedKey("rating_last_pop_at", number()),
  activityAwards: storedKey("activity_awards", texts, []),

  // Player and ranking
  rankingShowUserInfo: storedKey("ranking_show_user_info", flag),
  deviceInfo: storedKey("device_info", text),
  deviceId: storedKey("device_id", text),
};

/** The current endless game. Here, so that code that only removes it needn't load its schema. */
export const currentGameName = "current_game_v1";

/** Anyone who knows one of these can play as the player, so they are kept in the protected storage. */
export const protectedKeys: ReadonlySet<string> = new Set(["user_info", preferenceKeys.deviceId.name]);
