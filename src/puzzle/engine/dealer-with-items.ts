import type { CandidateData } from "../rules/candidate-data";
import type { TrayDealer } from "./game-tuning";

/** Wraps a dealer, and puts items on the pieces that it deals. */
export const dealerWithItems = (
  dealer: TrayDealer,
  addItems: (shape: CandidateData, step: number) => CandidateData,
): TrayDealer => ({
  get stageAmount() {
    return dealer.stageAmount;
  },
  restoreFromCache: (stageAmount, step) => dealer.restoreFromCache(stageAmount, step),
  deal(request) {
    const deal = dealer.deal(request);
    return { ...deal, shapes: deal.shapes.map((shape) => addItems(shape, request.step)) };
  },
});
