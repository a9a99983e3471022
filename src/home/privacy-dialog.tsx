/*
 * Shows the privacy notice and reports whether the player acknowledged it. The translated message
 * is split into plain text and links to the two policy pages. Opening a link leaves the dialog's
 * promise pending; the button is what settles it with true.
 */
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
import { addressOfPolicy, openPolicyPage } from "./policy-pages";
import "./privacy-dialog.css";

/** Resolves to true when the player has acknowledged the notice. */
export async function showPrivacyDialog(): Promise<boolean> {
  // Tapping beside the dialog doesn't close it, so the notice can't be skipped by accident.
  const known = await DialogUtils.showDialog<boolean>(
    (close) => <PrivacyDialog onKnown={() => close(true)} />,
    { barrierDismissible: false, opensByItself: true },
  );
  // A dialog that closes without a value counts as not acknowledged.
  return known === true;
}

const PrivacyDialog = observer(({ onKnown }: { onKnown: () => void }) => {
  const analytics = Injector.provide(AnalyticsUtil);
  const pages = Injector.provide(RouteUtils);
  // The keys double as the tokens in the message: a piece with the token "terms" finds its page
  // and event here. Renaming a key means changing the placeholders below too.
  const links = {
    terms: { title: S.termOfService, page: "termsofservice", event: "terms_clk" },
    policy: { title: S.privacyPolicy, page: "policy", event: "privacy_clk" },
  } as const;
  // The translation decides where the placeholders stand, so the links may come in either order.
  const message = highlightWords(S.privacyMsg_v1("%terms%", "%policy%"), {
    terms: links.terms.title,
    policy: links.policy.title,
  });
  const open = (event: Event, link: keyof typeof links) => {
    // Otherwise the browser would follow the href and leave the app. The page is pushed onto the
    // app's own routes instead.
    event.preventDefault();
    const { title, page, event: name } = links[link];
    analytics.logEvent(name);
    void openPolicyPage(pages, title, page);
  };
  // The event is logged before onKnown closes the dialog.
  const know = () => {
    analytics.logEvent("privacy_dialog_ok");
    onKnown();
  };
  return (
    <ThemeDialogContainer className="privacy">
      <p className="gives-way">
        {/* As buttons, they would allow a line break before the comma that follows. */}
        {message.map(({ text, token }) =>
          token ? (
            <a key={token} href={addressOfPolicy(links[token].page)} onClick={(event) => open(event, token)}>
              {text}
            </a>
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
