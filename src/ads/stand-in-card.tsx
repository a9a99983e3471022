import { observer } from "mobx-react-lite";
import { type CSSProperties, useEffect, useState } from "react";
import { addressOf } from "../base/address-of";
import { DialogCloseButton } from "../kit/dialog-close-button";
import { DialogUtils } from "../kit/dialog-utils";
import { LoadingBlocks } from "../kit/loading-blocks";
import { playFor } from "../kit/play-for";
import { useHasArrived } from "../navigation/navigator-view";
import "./stand-in-card.css";

/** In milliseconds. */
const length = 5000;

/** Covers the screen as an ad would. Resolves with whether the player has seen it to its end. */
export async function showStandInCard(): Promise<boolean> {
  const isSeen = await DialogUtils.showFullScreenDialog<boolean>(
    (close) => <StandInCard onEnd={() => close(true)} onClose={() => close(false)} />,
    "ads_stand_in",
    { barrierColor: 0xb0000000 },
  );
  return isSeen === true;
}

const StandInCard = observer(({ onEnd, onClose }: { onEnd: () => void; onClose: () => void }) => {
  const isSeen = useHasArrived();
  const [share, setShare] = useState(0);
  useEffect(() => {
    if (!isSeen) return;
    return playFor(length, (share) => {
      setShare(share);
      if (share === 1) onEnd();
    });
  }, [isSeen]);
  return (
    <div className="stand-in" style={{ "--share": share } as CSSProperties}>
      <span className="stand-in-left">{Math.ceil(((1 - share) * length) / 1000)}</span>
      <DialogCloseButton onTap={onClose} className="stand-in-close" />
      <img src={addressOf("icons/icon-512.png")} alt="" className="stand-in-picture" />
      <LoadingBlocks />
    </div>
  );
});
