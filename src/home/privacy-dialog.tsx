import { observer } from "mobx-react-lite";
import { Injector } from "../base/injector";
import { DialogUtils } from "../kit/dialog-utils";
import { GreenButtonContainer } from "../kit/green-button-container";
import { TapEffectBtn } from "../kit/tap-effect-btn";
import { ThemeDialogContainer } from "../kit/theme-dialog-container";
import { RouteUtils } from "../navigation/route-utils";
import { AnalyticsUtil } from "../reporting/analytics-util";
import { highlightWords } from "../texts/highlight-words";
import { S } from "../texts/s";
import { openPolicyPage } from "./policy-pages";
import "./privacy-dialog.css";

/** Resolves with true when the player has taken note of it. */
export async function showPrivacyDialog(): Promise<boolean> {
  const known = await DialogUtils.showDialog<boolean>(
    (close) => <PrivacyDialog onKnown={() => close(true)} />,
    {
      barrierDismissible: false,
    },
  );
  return known === true;
}

const PrivacyDialog = observer(({ onKnown }: { onKnown: () => void }) => {
  const analytics = Injector.provide(AnalyticsUtil);
  const pages = Injector.provide(RouteUtils);
  const links = {
    terms: () => {
      analytics.logEvent("terms_clk");
      void openPolicyPage(pages, S.termOfService, "termsofservice");
    },
    policy: () => {
      analytics.logEvent("privacy_clk");
      void openPolicyPage(pages, S.privacyPolicy, "policy");
    },
  };
  const message = highlightWords(S.privacyMsg_v1("%terms%", "%policy%"), {
    terms: S.termOfService,
    policy: S.privacyPolicy,
  });
  const know = () => {
    analytics.logEvent("privacy_dialog_ok");
    onKnown();
  };
  return (
    <ThemeDialogContainer className="privacy">
      <p>
        {message.map(({ text, token }) =>
          token ? (
            <button key={token} type="button" onClick={links[token]}>
              {text}
            </button>
          ) : (
            text
          ),
        )}
      </p>
      <TapEffectBtn onTap={know}>
        <GreenButtonContainer>{S.iKnow}</GreenButtonContainer>
      </TapEffectBtn>
    </ThemeDialogContainer>
  );
});
