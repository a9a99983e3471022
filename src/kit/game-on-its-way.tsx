import { observer } from "mobx-react-lite";
import { useEffect, useState } from "react";
import { systemClock } from "../base/clock";
import { useIsInFront } from "../navigation/navigator-view";
import { BackBtnV2 } from "./back-btn-v2";
import { LoadingBlocks } from "./loading-blocks";
import "./game-on-its-way.css";

/** In milliseconds: what comes sooner needs no sign that it does. */
const patience = 300;

/** What a game needs may take long, or never come: until then its page has a way back of its own. */
export const GameOnItsWay = observer(() => {
  // A dialog that tells of the same wait has its own.
  const isSeen = useIsInFront();
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    if (isSeen) return systemClock.after(patience, () => setLate(true));
    setLate(false);
    return undefined;
  }, [isSeen]);
  return (
    isLate && (
      <div className="game-on-its-way">
        <BackBtnV2 />
        <LoadingBlocks />
      </div>
    )
  );
});
