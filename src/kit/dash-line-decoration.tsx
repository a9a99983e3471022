import "./dash-line-decoration.css";

/** Dashes that march around the box that it lies in. */
export function DashLineDecoration() {
  return (
    <svg className="dash-line" aria-hidden="true">
      <rect width="100%" height="100%" rx="14" />
    </svg>
  );
}
