import type { HomeParts } from "./home-parts";
import { MainTabPage } from "./main-tab-page";

/** The page that all others lie on. */
export const HomeScreen = ({ parts }: { parts: HomeParts }) => <MainTabPage parts={parts} />;
