import type { ReactNode } from "react";
import type { Colour } from "../base/colour";
import { Injector } from "../base/injector";
import { type RouteRequest, RouteStore, type Transition } from "../navigation/route-store";
import "./dialog-utils.css";

/** Closes this dialog, and no other; only the first call counts. */
type Close<Result> = (result?: Result) => void;
type Builder<Result> = (close: Close<Result>) => ReactNode;

interface DialogOptions {
  barrierColor?: Colour;
  /** Whether a tap beside the dialog closes it. */
  barrierDismissible?: boolean;
  opensByItself?: boolean;
}

interface FullScreenOptions {
  barrierColor?: Colour;
  transition?: Transition;
  mayPop?: RouteRequest["mayPop"];
  opensByItself?: boolean;
}

const shade: Colour = 0x80000000;
const fade: Transition = { name: "fade", milliseconds: 150 };

/** Opens dialogs. Each method resolves when its dialog closes, to the result, or to `undefined` if there is none. */
export class DialogUtils {
  /** Opens a centred dialog that avoids the phone's notches and bars. */
  static showDialog<Result>(
    build: Builder<Result>,
    { barrierColor = shade, barrierDismissible = true, opensByItself }: DialogOptions = {},
  ): Promise<Result | undefined> {
    return open<Result>((close) => <div className="dialog">{build(close)}</div>, {
      name: "",
      barrier: { colour: barrierColor, dismissible: barrierDismissible },
      transition: fade,
      opensByItself,
    });
  }

  /** Opens a dialog that covers the whole screen. A tap on its barrier does nothing. */
  static showFullScreenDialog<Result>(
    build: Builder<Result>,
    name: string,
    { barrierColor = shade, transition = fade, mayPop, opensByItself }: FullScreenOptions = {},
  ): Promise<Result | undefined> {
    return open(build, {
      name: `Dialog_${name}`,
      barrier: { colour: barrierColor, dismissible: false },
      transition,
      mayPop,
      opensByItself,
    });
  }

  /** Opens a white card. */
  static showSimpleDialog<Result>(build: Builder<Result>): Promise<Result | undefined> {
    return DialogUtils.showDialog<Result>((close) => <div className="dialog-card">{build(close)}</div>);
  }

  /** Resolves to true when the player agrees. For testers: its own texts are in English. */
  static async showSimpleAlertDialog(
    title: string,
    {
      content,
      positiveText = "ok",
      barrierDismissible,
    }: { content?: ReactNode; positiveText?: string; barrierDismissible?: boolean } = {},
  ): Promise<boolean> {
    const agreed = await DialogUtils.showDialog<boolean>(
      (close) => (
        <div className="dialog-card dialog-alert">
          <h2>{title}</h2>
          {content}
          <footer>
            <button type="button" onClick={() => close(false)}>
              cancel
            </button>
            <button type="button" onClick={() => close(true)}>
              {positiveText}
            </button>
          </footer>
        </div>
      ),
      { barrierDismissible },
    );
    return agreed === true;
  }
}

async function open<Result>(
  build: Builder<Result>,
  request: Omit<RouteRequest, "content">,
): Promise<Result | undefined> {
  const routes = Injector.provide(RouteStore);
  let result: Result | undefined;
  const closed = routes.push({ ...request, content: build(close) });
  const entry = routes.rendered.at(-1);
  await closed;
  return result;

  function close(value?: Result) {
    if (!entry || entry.hasReached("closed")) return;
    result = value;
    routes.remove(entry);
  }
}
