import "./switch.css";

/** Shows whether something is on. The button around it has the role "switch" and does the switching. */
export function Switch({ on }: { on: boolean }) {
  return <span className="switch" data-on={on || undefined} />;
}
