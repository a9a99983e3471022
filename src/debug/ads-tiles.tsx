import { observer } from "mobx-react-lite";
import { Injector } from "../base/injector";
import { ConsentUtils } from "../reporting/consent-utils";
import { appServices } from "../services/app-services";
import { DebugTile } from "./debug-list";
import { showFundingChoiceDialog } from "./funding-choice-debug-dialog";

export const AdsTiles = observer(() => (
  <>
    <DebugTile label="Max Debug" onTap={() => appServices().ads.openDebugger()} />
    <DebugTile label="Funding Choice Debug" onTap={showFundingChoiceDialog} />
    <DebugTile
      label="Pass consents on again"
      onTap={() => Injector.provide(ConsentUtils).refreshConsents()}
    />
  </>
));
