import { observer } from "mobx-react-lite";
import { useEffect, useState } from "react";
import { DateTimeUtils } from "../../base/calendar";
import { Injector } from "../../base/injector";
import { providePackFiles } from "../../downloads/provide-packs";
import { BackBtnV2 } from "../../kit/back-btn-v2";
import { BlockAppBar } from "../../kit/block-app-bar";
import { FitText } from "../../kit/fit-text";
import { CrashlyticsUtils } from "../../reporting/crashlytics-utils";
import { S } from "../../texts/s";
import type { AchievementModel } from "./achievement-store";
import { provideAchievementStore } from "./provide-achievement-store";
import "./achievement-page.css";

const perShelf = 3;
const fewestShelves = 5;

/** The player's trophies on their shelves, as a page of its own or as one of home's tabs. */
export const AchievementPage = observer(({ needBack = false }: { needBack?: boolean }) => {
  const { awards } = provideAchievementStore();
  // There is always room for one more.
  const shelves = Math.max(fewestShelves, Math.floor(awards.length / perShelf) + 1);
  return (
    <div className="awards">
      <BlockAppBar title={S.achievement_title} leading={needBack && <BackBtnV2 />} />
      <ol className="awards-shelves">
        {Array.from({ length: shelves }, (_, shelf) => (
          <li key={shelf}>
            {awards.slice(shelf * perShelf, (shelf + 1) * perShelf).map((award) => (
              <Award key={`${award.id} ${award.o}`} award={award} />
            ))}
          </li>
        ))}
      </ol>
    </div>
  );
});

const Award = ({ award: { r, t, d } }: { award: AchievementModel }) => {
  const picture = usePicture(r);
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

/** The address of a trophy's picture in the packs of the activities, once it is known. */
function usePicture(name: string | null): string | undefined {
  const [address, setAddress] = useState<string>();
  useEffect(() => {
    if (!name) return;
    providePackFiles()
      .read(`activity_asset/${name}`)
      .then((picture) => picture && setAddress(URL.createObjectURL(picture)))
      .catch((error) =>
        Injector.provide(CrashlyticsUtils).recordError(error, `The trophy ${name} has no picture`),
      );
  }, [name]);
  useEffect(
    () => () => {
      if (address) URL.revokeObjectURL(address);
    },
    [address],
  );
  return address;
}
