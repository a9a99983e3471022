import { observer } from "mobx-react-lite";
import { Injector } from "../base/injector";
import { ConsentUtils } from "../reporting/consent-utils";
import { DebugTile } from "./debug-list";

export const AdsTiles = observer(() => (
  <DebugTile label="Pass consents on again" onTap={() => Injector.provide(ConsentUtils).refreshConsents()} />
));
