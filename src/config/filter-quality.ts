import { observable } from "mobx";

type FilterQuality = "none" | ImageSmoothingQuality;

/** How canvases smooth the pictures that they scale. Each takes it when it gets its size. */
export const filterQualitySubject = observable.box<FilterQuality>("low");
