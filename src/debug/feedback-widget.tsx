import { DebugTile } from "./debug-list";
import { shareLog } from "./share-log";

export const FeedBackWidget = () => <DebugTile label="Feedback" onTap={shareLog} />;
