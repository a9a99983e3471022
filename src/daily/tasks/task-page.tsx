/*
 * Joins the task list, the wheel and the grand reward on one page and moves prizes to the coin
 * counter. A tap on a finished task starts a turn, the wheel's offer appears in the prize widget,
 * and the choice goes back to the wheel. The wheel pays through the task store and then calls back
 * to have the prize animated. Both the wheel and the grand reward use `coinsFly` to hold the
 * counter back meanwhile.
 */
import { observer } from "mobx-react-lite";
import { useEffect, useRef, useState } from "react";
import { logAdBtn } from "../../ads/log-ad-btn";
import { DateTimeUtils } from "../../base/calendar";
import { pause, systemClock } from "../../base/clock";
import { Injector } from "../../base/injector";
import { TaskConfig } from "../../config/records/task-config";
import { CoinStore } from "../../economy/coin-store";
import type { LevelReward } from "../../economy/level-reward";
import { BackBtnV2 } from "../../kit/back-btn-v2";
import { BlockAppBar } from "../../kit/block-app-bar";
import { LottieWidget } from "../../kit/lottie-widget";
import { TapEffectBtn } from "../../kit/tap-effect-btn";
import { flyReward } from "../../kit/visual-feast/fly-reward";
import { usePopGuard } from "../../navigation/navigator-view";
import { routePaths } from "../../navigation/route-paths";
import { RouteStore } from "../../navigation/route-store";
import { RouteUtils } from "../../navigation/route-utils";
import { AnalyticsUtil } from "../../reporting/analytics-util";
import { appServices } from "../../services/app-services";
import { openShop } from "../../shop/open-shop";
import { CoinCounter } from "../../shop/wallet-counter";
import { S } from "../../texts/s";
import { GrandRewardCard } from "./grand-reward-card";
import { GrandRewardShow } from "./grand-reward-show";
import { LuckWheel } from "./luck-wheel";
import { LuckWheelWidget } from "./luck-wheel-widget";
import { provideTaskStore } from "./provide-task-store";
import type { Task } from "./task";
import { TaskList } from "./task-list";
import { TaskRewardAnimWidget } from "./task-reward-anim-widget";
import { grandReward } from "./task-store";
import "./task-page.css";

/** Today's tasks, the luck wheel for which they earn turns, and the grand reward for all of them. */
export const TaskPage = observer(() => {
  const page = useRef<HTMLElement>(null);
  const pointer = useRef<HTMLImageElement>(null);
  const coin = useRef<HTMLImageElement>(null);
  const box = useRef<HTMLImageElement>(null);
  const [store] = useState(provideTaskStore);
  const [coinsFly, setCoinsFly] = useState(false);
  const [isClaiming, setClaiming] = useState(false);
  // Prizes are already paid, but the counter waits until the flying coins have landed.
  const { balance } = Injector.provide(CoinStore);
  // With a balance of 100 and a prize of 10, the store may already say 110 while this keeps 100.
  // The render after `coinsFly` turns false takes over the new balance.
  const countedCoins = useRef(balance);
  if (!coinsFly) countedCoins.current = balance;

  const show = (reward: Partial<LevelReward>, from: Element | null) =>
    flyReward(page.current, reward, { from, target: coin.current });
  // The wheel lasts for the whole visit and keeps the callback of the first render. That works
  // because the callback uses only refs and state setters, which stay the same. A state value read
  // in it would be stuck at its first value.
  const [wheel] = useState(() =>
    openWheel(async (reward) => {
      // Has to come before the first wait, or the counter would jump ahead of the coins.
      setCoinsFly(true);
      await pause(systemClock, 300);
      await show(reward, pointer.current);
      setCoinsFly(false);
    }),
  );

  usePopGuard(() => !wheel.isBusy);
  // Wheel and store come from `useState` and keep their identity, so the cleanup runs when the
  // page closes and not between renders.
  useEffect(() => {
    Injector.provide(AnalyticsUtil).logEvent("luck_wheel_imp");
    return () => {
      // Answers an open offer with "leave". Without it the turn would wait forever and never
      // release its hold on the day.
      wheel.leave();
      // Called without an argument, this keeps a past day's list as long as it has unclaimed
      // prizes.
      store.refresh();
    };
  }, [wheel, store]);

  const claimGrandReward = () => {
    // The store pays inside this condition, so the scene starts only if there was something to
    // claim. Nothing is claimed while the reward is still to be presented.
    if (store.dailyShowAllTaskReward || !store.claimGrandReward()) return;
    setClaiming(true);
    setCoinsFly(true);
  };
  // A claim wins over a presentation. The value is also the scene's key, so going from one to the
  // other mounts a new scene instead of reusing the old one.
  const scene = isClaiming ? "claim" : store.dailyShowAllTaskReward ? "present" : undefined;
  return (
    <main ref={page} className="task-page">
      <BlockAppBar
        title={S.daily_task_title}
        leading={<BackBtnV2 onTap={() => wheel.isBusy || Injector.provide(RouteUtils).pop()} />}
        actions={
          <TapEffectBtn className="task-page-coins" aria-label={S.main_tab_shop} onTap={openShop}>
            <CoinCounter balance={countedCoins.current} pictureRef={coin} />
          </TapEffectBtn>
        }
      />
      <div className={`task-page-wheel ${scene ? "task-page-wheel-behind" : ""}`}>
        <LuckWheelWidget wheel={wheel} pointerRef={pointer} />
      </div>
      <GrandRewardCard store={store} isBoxAway={isClaiming} boxRef={box} onClaim={claimGrandReward} />
      <TaskList
        tasks={store.dailyTask.taskList}
        onOpen={(task) => void wheel.openTaskReward(task)}
        onPlay={(task) => wheel.isBusy || play(task)}
      />
      {scene && (
        <GrandRewardShow
          key={scene}
          scene={scene}
          box={box}
          count={async (item, from) => {
            // Flies one kind of prize at a time, with its amount taken from `grandReward`.
            await show({ [item]: grandReward[item] }, from);
            // Only coins were held back, so other items leave the counter as it is.
            if (item === "coin") setCoinsFly(false);
          }}
          onEnd={() => (scene === "claim" ? setClaiming(false) : store.updateDailyShowRewardPropStatus())}
        />
      )}
      <TaskRewardAnimWidget offer={wheel.offer} onChoose={(choice) => wheel.onChoose(choice)} />
      {wheel.celebrateAnim && (
        <LottieWidget
          path="assets/lottie/celebrate.json"
          className="celebration"
          onComplete={() => wheel.endCelebration()}
        />
      )}
    </main>
  );
});

function openWheel(showPaid: (reward: LevelReward) => Promise<void>): LuckWheel {
  const services = appServices();
  return new LuckWheel(
    {
      ...services,
      tasks: provideTaskStore(),
      logAdBtn,
      // Read anew for each offer. The offer then keeps the answer, so its button can't change its
      // meaning while it is shown.
      canRetry: () => services.remoteConfig.read(TaskConfig).retry,
    },
    showPaid,
  );
}

/** Goes back if the page is directly below this one, so that it continues where the player left it. */
function open(address: string): void {
  const routes = Injector.provide(RouteUtils);
  // The last entry of the stack is this page, so -2 is the one below. If there is none, the result
  // is undefined and the address is pushed.
  if (Injector.provide(RouteStore).stack.at(-2)?.isSamePath(address)) routes.pop();
  else void routes.push(address);
}

function play({ taskType }: Task): void {
  if (taskType === "challenge") {
    Injector.provide(AnalyticsUtil).logEvent("task_daily_clk");
    // The date is read at the tap, so a page left open past midnight leads to the new day's
    // challenge.
    open(routePaths.challenge.path({}, `${DateTimeUtils.yyyyMMddNum(systemClock.now())}`));
  } else open((taskType === "casual" ? routePaths.casualGame : routePaths.home).path());
}
