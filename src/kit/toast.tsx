import { action, observable } from "mobx";
import { observer } from "mobx-react-lite";
import "./toast.css";

/** The first one is visible; the others wait. */
const toasts = observable.array<{ readonly message: string }>([], { deep: false });
const dismiss = action(() => toasts.shift());

/** Shows a short message, unless the same one is already visible or waiting. */
export const showCommonToast = action((message: string) => {
  if (!toasts.some((toast) => toast.message === message)) toasts.push({ message });
});

/** Displayed on top of all routes. Touches pass through it. */
export const ToastView = observer(() => {
  const [toast] = toasts;
  return (
    <div className="toasts" role="status">
      {toast && (
        <p key={toast} onAnimationEnd={dismiss}>
          {toast.message}
        </p>
      )}
    </div>
  );
});
