import { createRoot } from "react-dom/client";
import { type Clock, pause } from "../../base/clock";
import { FitText } from "../../kit/fit-text";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { NavigatorView } from "../../navigation/navigator-view";
import { RouteStore } from "../../navigation/route-store";

/** In milliseconds. */
const openFor = 50;

/** Opens a dialog that nobody sees, with what they all are made of, and closes it again. */
export async function rehearseDialog(clock: Clock): Promise<void> {
  const routes = new RouteStore(clock, { isSeen: true }, () => {});
  const root = createRoot(document.createElement("div"));
  root.render(<NavigatorView routes={routes} />);
  const closed = routes.push({
    name: "",
    barrier: { colour: 0, dismissible: false },
    transition: { name: "fade", milliseconds: 0 },
    content: (
      <TapEffectBtn onTap={() => routes.pop()}>
        <FitText> </FitText>
      </TapEffectBtn>
    ),
  });
  await pause(clock, openFor);
  routes.pop();
  await closed;
  await pause(clock, openFor);
  root.unmount();
}
