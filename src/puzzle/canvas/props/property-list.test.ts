import { expect, test } from "vitest";
import { writtenTexts } from "../../../../tests/support/written-texts";
import { colorful } from "../../../skins/themes/colorful";
import type { Scene } from "../scene";
import { PropertyList } from "./property-list";

const row = { left: 0, top: 0, width: 390, height: 40 };

function show({ coins = 0, props = { rotate: 0, refresh: 0 }, isOver = false }) {
  const did: string[] = [];
  const engine = {
    isOver,
    wantsRotate: false,
    purse: { props },
    rotatePrice: 10,
    refreshPrice: 60,
    canPayRotate: props.rotate > 0 || coins >= 10,
    canPayRefresh: props.refresh > 0 || coins >= 60,
    useRefreshProperty: () => did.push("refresh"),
  };
  const scene = {
    engine,
    layout: { cellWidth: 35 },
    theme: colorful,
    events: { onClickGameBtn: (type: string) => did.push(`ask ${type}`) },
    stage: { pictures: { get: () => ({}) }, start: () => {} },
  };
  const list = new PropertyList(scene as unknown as Scene, row);
  const [rotate, refresh] = list.buttons.map((button) => () => button.onTap());
  return { list, rotate, refresh, did, engine };
}

test("a prop's button shows how many there are, or the price of one", () => {
  const { list } = show({ coins: 100, props: { rotate: 3, refresh: 0 } });
  const numbers = writtenTexts((canvas) => list.render(canvas)).filter((text) => /\d/.test(text));
  expect(numbers).toEqual(["3", "60"]);
});

test("a prop is used if the player can pay for it; otherwise they are offered a way to get it", () => {
  const { rotate, refresh, did, engine } = show({ coins: 59 });
  rotate?.();
  refresh?.();
  expect(engine.wantsRotate).toBe(true);
  expect(did).toEqual(["ask refreshProperty"]);

  const rich = show({ props: { rotate: 0, refresh: 1 } });
  rich.refresh?.();
  rich.refresh?.();
  expect(rich.did).toEqual(["refresh"]);
});

test("nothing is paid for a game that is over", () => {
  const { refresh, did } = show({ coins: 100, isOver: true });
  refresh?.();
  expect(did).toEqual([]);
});
