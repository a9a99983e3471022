import { observable } from "mobx";

type FilterQuality = "none" | ImageSmoothingQuality;

/** How canvases smooth scaled pictures. Each canvas reads it when it is resized. */
export const filterQualitySubject = observable.box<FilterQuality>("low");
