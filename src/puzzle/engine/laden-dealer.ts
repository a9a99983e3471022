import type { CandidateData } from "../rules/candidate-data";
import type { TrayDealer } from "./game-tuning";

/** Deals as the given dealer does, and lays items on the pieces. */
export const ladenDealer = (
  dealer: TrayDealer,
  lade: (shape: CandidateData, step: number) => CandidateData,
): TrayDealer => ({
  get stageAmount() {
    return dealer.stageAmount;
  },
  restoreFromCache: (stageAmount, step) => dealer.restoreFromCache(stageAmount, step),
  deal(request) {
    const deal = dealer.deal(request);
    return { ...deal, shapes: deal.shapes.map((shape) => lade(shape, request.step)) };
  },
});
