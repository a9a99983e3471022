import type { RemoteConfigDefaults } from "../device/cloud/remote-config-service";

/** The app's defaults, in the format of fetched values. */
export const remoteConfigDefaults: RemoteConfigDefaults = {
  daily_diff_curve_config: "",
  game_max_big_candidate: 1,
  game_wipe_config: '{"enable":false}',
  game_reborn_config: '{"count":3}',
  game_round_config: '{"reward_multi_anim":true}',
  free_coin_config: '{"enable":true}',
  taichi_config: '{"enable":false}',
  home_ui_config: '{"daily_gift":false}',
  task_config: '{"retry":false}',
  analysis_config: '{"candidates_refresh":1,"place_block":1,"step_limit":100}',
  block_jigsaw_config: '{"just_jigsaw":true}',
};
