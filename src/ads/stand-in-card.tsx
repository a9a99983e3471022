import { observer } from "mobx-react-lite";
import { type CSSProperties, useEffect, useState } from "react";
import { addressOf } from "../base/address-of";
import { DialogCloseButton } from "../kit/dialog-close-button";
import { DialogUtils } from "../kit/dialog-utils";
import { LoadingBlocks } from "../kit/loading-blocks";
import { playFor } from "../kit/play-for";
import { useIsInFront } from "../navigation/navigator-view";
import "./stand-in-card.css";

/** In milliseconds. */
const length = 5000;

/** Covers the screen as an ad would. Resolves to whether the player has seen all of it. */
export async function showStandInCard(): Promise<boolean> {
  const isSeen = await DialogUtils.showFullScreenDialog<boolean>(
    (close) => <StandInCard onEnd={() => close(true)} onClose={() => close(false)} />,
    "ads_stand_in",
    { barrierColor: 0xb0000000 },
  );
  return isSeen === true;
}

const StandInCard = observer(({ onEnd, onClose }: { onEnd: () => void; onClose: () => void }) => {
  const isInFront = useIsInFront();
  const [left, setLeft] = useState(length);
  useEffect(() => {
    if (!isInFront) return;
    return playFor(left, (share) => {
      setLeft((1 - share) * left);
      if (share === 1) onEnd();
    });
  }, [isInFront]);
  return (
    <div className="stand-in" style={{ "--share": 1 - left / length } as CSSProperties}>
      <span className="stand-in-left">{Math.ceil(left / 1000)}</span>
      <DialogCloseButton onTap={onClose} className="stand-in-close" />
      <img src={addressOf("icons/icon-512.png")} alt="" className="stand-in-picture" />
      <LoadingBlocks />
    </div>
  );
});
