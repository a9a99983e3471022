import { observer } from "mobx-react-lite";
import { Injector } from "../base/injector";
import { ImageContainer } from "../kit/image-container";
import { ThemeStore } from "../skins/theme-store";
import "./home-pieces.css";

/** The pieces' rows, with "#" for a block, and the position of their centres, in percent of the panel. */
const pieces = [
  { rows: ["##", "#."], x: 13, y: 32, turn: -24 },
  { rows: ["#..", "###"], x: 87, y: 29, turn: 18 },
  { rows: ["#"], x: 25, y: 25, turn: 14 },
  { rows: ["#"], x: 76, y: 38, turn: -32 },
  { rows: ["##", "##"], x: 8, y: 79, turn: 21 },
  { rows: ["###", ".#."], x: 87, y: 93, turn: -15 },
  { rows: ["#"], x: 93, y: 77, turn: 36 },
  { rows: ["#"], x: 29, y: 95, turn: -18 },
];

/** Scatters the skin's pieces over the empty parts of the background. They don't move. */
export const HomePieces = observer(() => {
  const { blockStyleTypes: looks } = Injector.provide(ThemeStore).gameTheme;
  return (
    <div className="home-pieces" aria-hidden="true">
      {pieces.map(({ rows, x, y, turn }, index) => (
        <div key={index} style={{ left: `${x}%`, top: `${y}%`, rotate: `${turn}deg` }}>
          {rows.flatMap((row, top) =>
            [...row].map(
              (sign, left) =>
                sign === "#" && (
                  <div key={`${top} ${left}`} style={{ gridArea: `${top + 1} / ${left + 1}` }}>
                    <ImageContainer item={looks[index % looks.length] ?? looks[0]} />
                  </div>
                ),
            ),
          )}
        </div>
      ))}
    </div>
  );
});
