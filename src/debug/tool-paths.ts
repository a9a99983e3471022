/** The addresses of the tools on the testers' page. */
export const toolPaths = {
  remoteConfig: "/debug-remote-config",
  casualList: "/test_casual_list",
  deepLink: "/testdeeplink",
  difficult: "/testdifficult",
};
