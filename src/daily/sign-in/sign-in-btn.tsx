import { observer } from "mobx-react-lite";
import { useState } from "react";
import { HomeIconBtn } from "../../home/home-icon-btn";
import { openIfStillHere } from "../../navigation/open-if-still-here";
import { S } from "../../texts/s";
import { provideSignInStore } from "./provide-sign-in-store";

/** Home's button for the daily reward. A red dot shows that it can be claimed. */
export const SignInBtn = observer(() => {
  const [store] = useState(provideSignInStore);
  const open = () =>
    openIfStillHere(import("./sign-in-dialog"), ({ showSignInDialog }) => showSignInDialog("user"));
  return <HomeIconBtn picture="sign" label={S.daily} hasNews={!store.todaySignIn} onTap={open} />;
});
