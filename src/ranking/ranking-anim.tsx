import { observer } from "mobx-react-lite";
import { memo, useEffect, useLayoutEffect, useRef, useState } from "react";
import { Injector } from "../base/injector";
import { lerp } from "../base/numbers";
import { CurrencyUtils } from "../economy/currency-utils";
import { SoundUtil } from "../feedback/sound-util";
import { BorderedText } from "../kit/bordered-text";
import { DialogUtils } from "../kit/dialog-utils";
import { FitText } from "../kit/fit-text";
import { GreenButtonContainer } from "../kit/green-button-container";
import { GrowingList } from "../kit/growing-list";
import { LottieWidget } from "../kit/lottie-widget";
import { playFor } from "../kit/play-for";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { useTurn } from "../navigation/later";
import { useHasAppeared } from "../navigation/navigator-view";
import type { FirestoreUser } from "../player/firestore-user";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { S } from "../texts/s";
import { type Climb, planClimb } from "./climb";
import { leaderboards } from "./leaderboards";
import { PlaceMark, RankingRow, ScorePlate } from "./ranking-row";
import type { RankingUserData } from "./ranking-user-data";
import { UserAvatarWidget } from "./user-avatar-widget";
import "./ranking-anim.css";

/**
 * Shows the player's row climbing the world's leaderboard after a new best. `before` is their record from the end of
 * the game, without its score. Resolves when the player continues, with whether there was anything to show.
 */
export async function showRankingAnim(before: FirestoreUser, score: number): Promise<boolean> {
  const boards = leaderboards();
  const own = boards.ownRow("all");
  const scores = { before: before.endlessHistory.highest.score, after: score };
  const climb = own && planClimb(boards.rankingEndless, own, scores, Math.random);
  if (!climb) return false;
  await DialogUtils.showFullScreenDialog<void>(
    (close) => <RankingAnim climb={climb} score={score} onContinue={() => close()} />,
    "game_over_ranking",
    { barrierColor: 0xb8000000 },
  );
  return true;
}

/** In pixels, as in the stylesheet. */
const rowHeight = 77;
const viewHeight = 308;
/** In milliseconds. */
const delay = 300;
const flight = 800;

/** The scroll position that makes this row the third of the four visible ones. */
function scrollTo(index: number, count: number): number {
  if (index + 2 >= count) return rowHeight * count - viewHeight;
  return Math.max(0, rowHeight * (index + 2) - viewHeight);
}

/** Four visible rows, and parts of their neighbours. */
const rowsAtOnce = 6;

interface RankingAnimProps {
  climb: Climb;
  score: number;
  onContinue: () => void;
}

const RankingAnim = observer(({ climb: { uid, before, after }, score, onContinue }: RankingAnimProps) => {
  const isSeen = useHasAppeared();
  const isComplete = useTurn();
  const [phase, setPhase] = useState<"waiting" | "flying" | "settled">("waiting");
  const [isTouched, setTouched] = useState(false);
  const list = useRef<HTMLDivElement>(null);
  const [from, to] = [before, after].map((rows) => {
    const index = rows.findIndex((row) => row.uid === uid);
    return { index, row: rows[index], scroll: scrollTo(index, rows.length) };
  }) as [Stop, Stop];

  useEffect(() => {
    if (!isSeen) return;
    Injector.provide(SoundUtil).playOnCelebrate();
    const start = setTimeout(() => {
      setPhase("flying");
      Injector.provide(AnalyticsUtil).logEvent("game_over_ranking", {
        from: from.row.ranking,
        to: to.row.ranking,
      });
    }, delay);
    return () => clearTimeout(start);
  }, [isSeen]);
  // From here on, the player scrolls.
  useLayoutEffect(() => {
    if (phase === "settled" && list.current) list.current.scrollTop = to.scroll;
  }, [phase]);

  // First the rows that the flight passes, in that order, then their neighbours; the rest are added when the player
  // scrolls there. The order stays the same, because moving an element in the DOM interrupts its transition for a
  // frame.
  const start = Math.max(0, to.scroll / rowHeight - 1);
  const end = (from.scroll + viewHeight) / rowHeight + 1;
  const passed = before.slice(start, end).reverse();
  const distance = (index: number) => Math.max(start - index, index - end + 1);
  const others = [...before.entries()]
    .filter(([index]) => distance(index) > 0)
    .sort(([a], [b]) => distance(a) - distance(b))
    .map(([, row]) => row);
  const isSettled = phase === "settled";
  const { scroll } = phase === "waiting" ? from : to;
  const places = new Map((phase === "waiting" ? before : after).map((row, index) => [row.uid, index]));
  return (
    <div className="climb" aria-busy={!isComplete}>
      <FitText className="climb-title">
        <BorderedText>{S.game_over_new_record}</BorderedText>
      </FitText>
      <div className="climb-score">{CurrencyUtils.formatCoins(score)}</div>
      <div className="climb-view" data-phase={phase}>
        <div
          ref={list}
          className="climb-list"
          onPointerDown={() => setTouched(true)}
          onScroll={({ currentTarget }) => currentTarget.scrollTop !== to.scroll && setTouched(true)}
        >
          <div
            className="climb-rows"
            style={{
              height: after.length * rowHeight,
              transform: isSettled ? "none" : `translateY(${-scroll}px)`,
            }}
          >
            {isComplete && (
              <GrowingList
                rows={
                  isSettled ? [...passed, ...others.slice(0, isTouched ? undefined : 2 * rowsAtOnce)] : passed
                }
                atOnce={rowsAtOnce}
              >
                {(row) => {
                  const place = places.get(row.uid) ?? 0;
                  const { ranking, score } = (isSettled && after[place]) || row;
                  return (
                    <ClimbRow
                      key={row.uid}
                      {...row}
                      ranking={ranking}
                      score={score}
                      isOwn={row.uid === uid}
                      top={place * rowHeight}
                    />
                  );
                }}
              </GrowingList>
            )}
          </div>
        </div>
        {!isSettled && (
          <FlyingRow from={from} to={to} isFlying={phase === "flying"} onLanded={() => setPhase("settled")} />
        )}
      </div>
      <TapEffectBtn onTap={onContinue}>
        <GreenButtonContainer className="climb-continue">
          <FitText>{S.extra_change_continue}</FitText>
        </GreenButtonContainer>
      </TapEffectBtn>
      <LottieWidget path="assets/lottie/celebrate.json" delay={50} className="celebration" />
    </div>
  );
});

interface ClimbRowProps extends Pick<RankingUserData, "ranking" | "userIcon" | "userName" | "score"> {
  isOwn: boolean;
  isFlying?: boolean;
  /** In pixels. */
  top: number;
}

/** Memoised, as most rows stay the same while others move. */
const ClimbRow = memo(({ ranking, userIcon, userName, score, isOwn, isFlying, top }: ClimbRowProps) => (
  <div
    className="climb-row"
    data-own={isOwn || undefined}
    data-flying={isFlying || undefined}
    style={{ transform: `translateY(${top}px)` }}
  >
    <RankingRow isOwn={isOwn}>
      <PlaceMark place={ranking} />
      <UserAvatarWidget avatar={userIcon} size={40} />
      <span className="player-lines">
        <bdi className="player-name">{userName}</bdi>
      </span>
      <ScorePlate score={score} />
    </RankingRow>
  </div>
));

interface Stop {
  readonly index: number;
  readonly row: RankingUserData;
  readonly scroll: number;
}

interface FlyingRowProps {
  from: Stop;
  to: Stop;
  isFlying: boolean;
  onLanded: () => void;
}

/** The player's row on top of the others: it flies to its new place while its rank and score count up. */
function FlyingRow({ from, to, isFlying, onLanded }: FlyingRowProps) {
  const [share, setShare] = useState(0);
  useEffect(() => {
    if (!isFlying) return;
    return playFor(flight, (share) => {
      setShare(share);
      if (share === 1) onLanded();
    });
  }, [isFlying]);
  const between = (read: (stop: Stop) => number) => Math.trunc(lerp(read(from), read(to), share));
  return (
    <ClimbRow
      {...to.row}
      ranking={between(({ row }) => row.ranking)}
      score={between(({ row }) => row.score)}
      isOwn
      isFlying={isFlying}
      top={between(({ index, scroll }) => index * rowHeight - scroll)}
    />
  );
}
