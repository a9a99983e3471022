import "./dash-line-decoration.css";

/** An animated dashed border around its box. */
export function DashLineDecoration() {
  return (
    <svg className="dash-line" aria-hidden="true">
      <rect width="100%" height="100%" rx="14" />
    </svg>
  );
}
