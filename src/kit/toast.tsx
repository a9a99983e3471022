import { action, observable } from "mobx";
import { observer } from "mobx-react-lite";
import "./toast.css";

/** The first one shows; the others wait for their turn. */
const toasts = observable.array<{ readonly message: string }>([], { deep: false });
const dismiss = action(() => toasts.shift());

/** Tells the player something in passing, and not again while it waits or still shows. */
export const showCommonToast = action((message: string) => {
  if (!toasts.some((toast) => toast.message === message)) toasts.push({ message });
});

/** Lies over all routes and lets touches through. */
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
