/** All of the testers' tools are in one bundle: each additional file would add its name to every player's download. */
export { ActivityGameDebugWidget } from "./activity-debug-widget";
export { GameDebugWidget } from "./casual-debug-widget";
export { ChallengeDebugWidget } from "./challenge-debug-widget";
export { DebugPage } from "./debug-page";
export { DeepLinkTestPage } from "./deep-link-test-page";
export { DifficultTestPage } from "./difficult-test-page";
export { EndlessDebugWidget } from "./endless-debug-widget";
export { GardenDebugWidget } from "./garden-debug-widget";
export { RemoteConfigDebugPage } from "./remote-config-debug-page";
export { TestCasualListPage } from "./test-casual-list-page";
