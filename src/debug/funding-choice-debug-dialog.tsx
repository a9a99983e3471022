/*
 * Opens a dialog that requests the consent for ads as if from a chosen region, or resets it. The
 * fields are local state, so they start afresh at each opening. A request sends both of them, and
 * the number that it returns appears on the button.
 */
import { useState } from "react";
import { DialogUtils } from "../kit/dialog-utils";
import { appServices } from "../services/app-services";
import "../home/debug-field.css";
import "./funding-choice-debug-dialog.css";

/** The regions that the consent form can assume. With "DEFAULT" it detects the phone's own. */
const geographies = ["DISABLED", "EEA", "NOT_EEA", "DEFAULT"];
/**
 * The last entry, index 3 of the four, is the one choice that isn't sent as a number.
 */
const defaultIndex = geographies.length - 1;

export const showFundingChoiceDialog = () =>
  DialogUtils.showSimpleAlertDialog("Funding Choice Debug", { content: <FundingChoiceDebugDialog /> });

/** Requests consent again, as if the phone were in another region. */
function FundingChoiceDebugDialog() {
  const { ads } = appServices();
  const [testDeviceId, setTestDeviceId] = useState("");
  const [geographyIndex, setGeographyIndex] = useState(defaultIndex);
  const [isLoading, setIsLoading] = useState(false);
  const [lastResult, setLastResult] = useState<number>();

  // The button is disabled from here until the answer is in, so a second tap can't start another
  // request meanwhile.
  const request = async () => {
    setIsLoading(true);
    setLastResult(undefined);
    // The place in the list is itself the value sent: "EEA" goes out as 1 and "NOT_EEA" as 2,
    // while "DEFAULT" becomes undefined. Reordering the names would change what is requested.
    const debugGeography = geographyIndex === defaultIndex ? undefined : geographyIndex;
    setLastResult(await ads.requestGdpr({ debugGeography, testDeviceId }));
    setIsLoading(false);
  };
  // Compared with undefined, as 0 is a result too and shows as "Request(0)".
  const result = lastResult === undefined ? "" : `(${lastResult})`;

  return (
    <div className="consent-debug">
      <label>
        Test Device Id:
        <input
          className="debug-field"
          autoCapitalize="none"
          autoComplete="off"
          value={testDeviceId}
          onInput={(event) => setTestDeviceId(event.currentTarget.value.trim())}
        />
      </label>
      <label>
        Geography:
        <select
          className="debug-field"
          value={geographyIndex}
          onChange={(event) => setGeographyIndex(event.currentTarget.selectedIndex)}
        >
          {geographies.map((name, index) => (
            <option key={name} value={index}>
              {name}
            </option>
          ))}
        </select>
      </label>
      <button type="button" onClick={() => void ads.resetGdpr()}>
        Reset
      </button>
      <button type="button" disabled={isLoading} onClick={() => void request()}>
        {isLoading ? "Loading..." : `Request${result}`}
      </button>
    </div>
  );
}
