import { connectServices } from "../device/cloud/connect-services";
import { Log } from "../reporting/log";

export const cloud = connectServices((error) => Log.w(`An outside service failed: ${error}`, "Cloud"));
