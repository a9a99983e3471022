import "./start-from.css";

/** Lets an element whose style animates `start-from` start at the position of another one. */
export function startFrom(element: HTMLElement, origin: Element): void {
  const [from, to] = [origin, element].map((place) => place.getBoundingClientRect()) as [DOMRect, DOMRect];
  const start = {
    x: `${from.x + from.width / 2 - to.x - to.width / 2}px`,
    y: `${from.y + from.height / 2 - to.y - to.height / 2}px`,
    scale: `${from.height / to.height}`,
  };
  for (const [name, value] of Object.entries(start)) element.style.setProperty(`--from-${name}`, value);
}
