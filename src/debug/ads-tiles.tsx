import { observer } from "mobx-react-lite";
import { AdsStore } from "../ads/ads-store";
import { Injector } from "../base/injector";
import { ConsentUtils } from "../reporting/consent-utils";
import { DebugTile } from "./debug-list";
import { showFundingChoiceDialog } from "./funding-choice-debug-dialog";

export const AdsTiles = observer(() => (
  <>
    <DebugTile label="Max Debug" onTap={() => Injector.provide(AdsStore).openDebugger()} />
    <DebugTile label="Funding Choice Debug" onTap={showFundingChoiceDialog} />
    <DebugTile
      label="Pass consents on again"
      onTap={() => Injector.provide(ConsentUtils).refreshConsents()}
    />
  </>
));
