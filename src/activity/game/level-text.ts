import { CustomTextConfig } from "../../canvas/custom-text-config";

/** The text style on the canvas of activity levels. */
export const levelText = (fontSize: number, maxWidth?: number): CustomTextConfig =>
  new CustomTextConfig({
    colour: 0xffffeaad,
    fontSize,
    maxWidth,
    outline: { colour: 0xff542c1e, width: fontSize / 6 },
  });
