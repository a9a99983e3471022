/*
 * A tile that hands its tap straight to the log sharing.
 */
import { DebugTile } from "./debug-list";
import { shareLog } from "./share-log";

export const FeedBackWidget = () => <DebugTile label="Feedback with the log files" onTap={shareLog} />;
