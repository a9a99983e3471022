import { observer } from "mobx-react-lite";
import { useEffect, useState } from "react";
import { systemClock } from "../base/clock";
import { useIsInFront } from "../navigation/navigator-view";
import { BackBtnV2 } from "./back-btn-v2";
import { LoadingBlocks } from "./loading-blocks";
import "./game-loading.css";

/** In milliseconds: if the game appears sooner, no loading sign is needed. */
const delay = 300;

/** A loading sign with a back button, as a game's files may take long, or never arrive. */
export const GameLoading = observer(() => {
  // A dialog about the same wait has its own sign.
  const isSeen = useIsInFront();
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    if (isSeen) return systemClock.after(delay, () => setLate(true));
    setLate(false);
    return undefined;
  }, [isSeen]);
  return (
    isLate && (
      <div className="game-loading">
        <BackBtnV2 />
        <LoadingBlocks />
      </div>
    )
  );
});
