/** Gives the browser's own bar this colour, until the returned function is called. */
export function colourBrowserBar(colour: string): () => void {
  const bar = document.createElement("meta");
  bar.name = "theme-color";
  bar.content = colour;
  // Browsers use the first one that they find.
  document.head.prepend(bar);
  return () => bar.remove();
}
