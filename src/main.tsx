import { startUp } from "./app/start-up";

void startUp(document.getElementById("app") as HTMLElement);
