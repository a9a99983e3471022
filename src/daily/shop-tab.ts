/** Where rewards fly to from a dialog over home: the shop is the first of its tabs. */
export const shopTab = (): Element | null => document.querySelector(".main-tab-icon");
