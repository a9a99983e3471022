/*
 * Shows the activity's title and its plant, and animates the plant when its picture changes. The
 * controller supplies the picture's path; AnimatedStuffWidget compares it with the one it last
 * settled on, and during the change draws both, with light, sparks, ribbons and a sound. Once the
 * time is up, the new picture becomes the settled one and the extras disappear.
 */
import { observer } from "mobx-react-lite";
import { useEffect, useState } from "react";
import { systemClock } from "../../base/clock";
import { Injector } from "../../base/injector";
import { usePackPicture } from "../../downloads/use-pack-picture";
import { SoundUtil } from "../../feedback/sound-util";
import { BorderedText } from "../../kit/bordered-text";
import { FitText } from "../../kit/fit-text";
import { LottieWidget } from "../../kit/lottie-widget";
import { inCapitals } from "../../texts/in-capitals";
import type { ActivityController } from "../activity-controller";
import "./activity-scene.css";

/** The garden with the plant at its current stage. */
export const ActivityScene = observer(({ controller }: { controller: ActivityController }) => {
  const { activity, stuffPicture, title } = controller;
  return (
    <div className="activity-scene">
      {title && (
        <BorderedText className="activity-scene-title">
          <FitText smallest={7}>{inCapitals(title)}</FitText>
        </BorderedText>
      )}
      {activity && stuffPicture && <AnimatedStuffWidget activityId={activity.id} picture={stuffPicture} />}
    </div>
  );
});

interface Stuff {
  activityId: string;
  /** Its path in the folder of all packs. */
  picture: string;
}

/** In milliseconds, including a short wait before it begins. */
const growing = 5400;
/**
 * The delay of the ribbons. It must stay below the growing time, since they are removed when that
 * ends: here they have 5400 - 1750 = 3650 left.
 */
const untilGrown = 1750;

/** Shows the plant, and lets it grow when a group is finished. */
function AnimatedStuffWidget(stuff: Stuff) {
  const { activityId, picture } = stuff;
  // Starts with the current picture, so opening the page doesn't play the animation.
  const [grown, setGrown] = useState(stuff);
  // A different picture means growth only within the same activity. When the activity changes, its
  // plant simply replaces the old one.
  const grows = grown.activityId === activityId && grown.picture !== picture;
  useEffect(() => {
    // Nothing to animate, so the picture is settled at once. Setting a new object here doesn't
    // loop, because the effect depends on the strings and the flag, not on the object.
    if (!grows) {
      setGrown({ activityId, picture });
      return undefined;
    }
    Injector.provide(SoundUtil).playOnCelebrate();
    return systemClock.after(growing, () => setGrown({ activityId, picture }));
  }, [activityId, picture, grows]);
  return (
    <div className="activity-stuff" data-growing={grows || undefined}>
      {grows && <i className="activity-stuff-light" />}
      {grows && <StuffPicture key={grown.picture} path={grown.picture} className="activity-stuff-before" />}
      <StuffPicture key={picture} path={picture} className="activity-stuff-now" />
      {grows &&
        sparks.map((turn) => (
          <i key={turn} className="activity-stuff-spark" style={{ rotate: `${turn}deg` }} />
        ))}
      {grows && (
        <LottieWidget
          path="assets/lottie/yuancaidai.json"
          delay={untilGrown}
          className="activity-stuff-ribbons"
        />
      )}
    </div>
  );
}

/**
 * Twelve sparks, 30 degrees apart, make a full circle: 0, 30 and so on up to 330.
 */
const sparks = Array.from({ length: 12 }, (_, index) => 30 * index);

/** Shows the picture in two parts, since the plant grows and its pot doesn't. */
function StuffPicture({ path, className }: { path: string; className: string }) {
  // Renders nothing until the pack's picture has an address. The same image is then used twice,
  // for the plant and for the pot.
  const address = usePackPicture(`activity_asset/${path}`);
  if (!address) return null;
  return (
    <span className={className}>
      <img src={address} alt="" />
      <img src={address} alt="" />
    </span>
  );
}
