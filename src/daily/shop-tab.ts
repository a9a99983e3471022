/** Where rewards fly to from a dialog on top of home: the shop is the first tab. */
export const shopTab = (): Element | null => document.querySelector(".main-tab-icon");
