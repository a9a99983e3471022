/*
 * Lays out the player's trophies on shelves of three, followed by outlines of the trophies still
 * to come and then by blank places. The trophies come from the shared store in its order, and the
 * page renders again when that list is replaced. Each trophy finds its own picture, which may
 * arrive later than the trophy itself.
 */
import { observer } from "mobx-react-lite";
import type { CSSProperties } from "react";
import { addressOf } from "../../base/address-of";
import { DateTimeUtils } from "../../base/calendar";
import { usePackPicture } from "../../downloads/use-pack-picture";
import { BackBtnV2 } from "../../kit/back-btn-v2";
import { BlockAppBar } from "../../kit/block-app-bar";
import { FitText } from "../../kit/fit-text";
import { S } from "../../texts/s";
import type { AchievementModel } from "./achievement-store";
import { provideAchievementStore } from "./provide-achievement-store";
import "./achievement-page.css";

const perShelf = 3;
/**
 * Up to 14 trophies leave a place free on these; the 15th gives floor(15 / 3) + 1 = 6 shelves.
 */
const fewestShelves = 5;

interface AchievementPageProps {
  needBack?: boolean;
  /** The activities that give the next trophies. Outlines of their plants mark the free places. */
  toCome: readonly string[];
}

/** The player's trophies on shelves, as a page of its own or as one of home's tabs. */
export const AchievementPage = observer(({ needBack = false, toCome }: AchievementPageProps) => {
  const { awards } = provideAchievementStore();
  // There is always an empty place for the next one.
  const shelves = Math.max(fewestShelves, Math.floor(awards.length / perShelf) + 1);
  return (
    <div className="awards">
      <BlockAppBar title={S.achievement_title} leading={needBack && <BackBtnV2 />} />
      <ol className="awards-shelves">
        {Array.from({ length: shelves }, (_, shelf) => (
          <li key={shelf}>
            {Array.from({ length: perShelf }, (_, place) => {
              const index = shelf * perShelf + place;
              const award = awards[index];
              if (award) return <Award key={`${award.id} ${award.o}`} award={award} />;
              // Outlines continue where the trophies end: with 4 trophies, place 4 takes
              // `toCome[0]` and place 5 takes `toCome[1]`. Beyond the end of the list the place
              // stays blank.
              const activity = toCome[index - awards.length];
              // `data-next` marks the first free place. It is undefined elsewhere, because React
              // would write a false out as text and the attribute would still be present.
              return activity ? (
                <span
                  key={place}
                  className="award-to-come"
                  style={outlineOf(activity)}
                  data-next={index === awards.length || undefined}
                />
              ) : (
                <span key={place} />
              );
            })}
          </li>
        ))}
      </ol>
    </div>
  );
});

const outlineOf = (activity: string) =>
  ({
    "--plant": `url("${addressOf(`assets/images/achievement/trophy_to_come_${activity}.webp`)}")`,
  }) as CSSProperties;

const Award = ({ award: { r, t, d } }: { award: AchievementModel }) => {
  // Hooks must run on every render, so a trophy without a path passes undefined instead of
  // skipping the call.
  const packed = usePackPicture(r ? `activity_asset/${r}` : undefined);
  // A trophy shows a seedling until its pack is loaded.
  const picture = r ? packed : addressOf("assets/images/activity/activity_res_empty.webp");
  // Without a picture no background is set; otherwise the style would ask for an address named
  // "undefined".
  return (
    <figure className="award">
      <div className="award-picture" style={{ backgroundImage: picture && `url("${picture}")` }} />
      <figcaption>
        <FitText smallest={7}>{t}</FitText>
        <time>{DateTimeUtils.yyyyMMddDateFormat(d * 1000).replaceAll("-", ".")}</time>
      </figcaption>
    </figure>
  );
};
