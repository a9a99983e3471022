import { action, computed, observableRef } from "mobx";
import { CanvoSprite } from "../../../canvas/canvo-sprite";
import type { Carrier } from "../../../canvas/carrier";
import type { GameObj } from "../../../canvas/game-obj";
import { centreOf, contains, type Point, type Rect } from "../../../canvas/geometry";
import { GlidingHand } from "../../../canvas/gliding-hand";
import { PressingHand } from "../../../canvas/pressing-hand";
import { holderSlot, type TrayPiece } from "../../engine/tray-piece";
import type { Scene } from "../scene";
import { Candidate } from "./candidate";
import { lastChance } from "./last-chance";
import { SafeCandidate } from "./safe-candidate";
import { traySlots } from "./tray-slots";

/** In cells: the length of the longest piece. */
const longest = 5;

/** The tray under the board, with the holder slot at its end. */
export class CandidateList implements GameObj {
  readonly holder: SafeCandidate | undefined;
  private readonly tray: Rect;
  private readonly slots: readonly Rect[];
  private readonly background: CanvoSprite | undefined;
  private readonly turnHint: PressingHand;
  private readonly parkHint: GlidingHand;
  /** A player who holds a piece needs no hint at another one. */
  private readonly lastChance = computed(() => (this.isInHand ? {} : lastChance(this.scene.engine)));
  @observableRef private accessor candidates: readonly Candidate[];
  /** Pieces that were replaced by others, while they shrink. */
  private readonly replaced = new Set<Candidate>();

  constructor(
    private readonly scene: Scene,
    /** One for each slot. */
    private readonly carriers: readonly Carrier[],
    /** The pieces that the player already sees: they don't pop in. */
    seen: readonly TrayPiece[],
    /** Over everything else. */
    above: Pick<Scene, "stage">,
  ) {
    const { stage, theme, layout, screen } = scene;
    for (const carrier of carriers) carrier.reserve(((longest + 1) / 2) * (layout.cellWidth + 1));
    const { tray, slots } = traySlots(layout, screen.holder !== undefined);
    this.tray = tray;
    this.slots = slots;
    if (theme.candidateListBg) this.background = new CanvoSprite(stage, theme.candidateListBg);
    this.holder = screen.holder && new SafeCandidate(scene, slots[holderSlot], screen.holder);
    this.turnHint = new PressingHand(above.stage);
    this.parkHint = new GlidingHand(above.stage);
    this.candidates = seen.map((piece) => this.candidateOf(piece));
    this.follow();
  }

  /** Whether the player holds one of its pieces. Observable. */
  get isInHand(): boolean {
    return this.candidates.some(({ isDragging }) => isDragging);
  }

  /** Another tray replaces this one. */
  dispose(): void {
    for (const candidate of this.candidates) candidate.leave();
  }

  /** The piece whose slot contains this point. A touch may come before the frame that would show a new piece. */
  candidateAt(point: Point): Candidate | undefined {
    this.follow();
    return this.candidates.find(({ piece, slot }) => !piece.used && contains(slot, point));
  }

  /** Keeps one drawn piece for each piece that the engine deals. */
  @action follow(): void {
    const { pieces } = this.scene.engine;
    const known = new Map(this.candidates.map((candidate) => [candidate.piece, candidate]));
    if (pieces.every((piece) => known.has(piece))) return;
    for (const candidate of this.candidates) if (!pieces.includes(candidate.piece)) this.sendAway(candidate);
    this.candidates = pieces.map((piece) => known.get(piece) ?? this.enter(piece));
  }

  /** Rotates a piece, or asks how to unlock the holder slot. */
  tap(point: Point): void {
    const { engine, events } = this.scene;
    if (engine.isOver) return;
    if (this.holder?.isLockedAt(point)) events.onHolderLocked?.();
    if (engine.rotateMode) this.candidateAt(point)?.rotate();
  }

  render(canvas: CanvasRenderingContext2D): void {
    this.background?.render(canvas, this.tray);
    this.holder?.render(canvas);
    for (const candidate of this.replaced) candidate.render(canvas);
    for (const candidate of this.candidates) candidate.render(canvas);
  }

  /** Shows players for whom nothing fits what they can still do. */
  renderGuides(canvas: CanvasRenderingContext2D): void {
    const { turn, park } = this.lastChance.get();
    this.turnHint.show(turn && centreOf(this.slotOf(turn)));
    this.parkHint.show(park && centreOf(this.slotOf(park)), this.holder && centreOf(this.holder.slot));
    this.turnHint.render(canvas);
    this.parkHint.render(canvas);
  }

  private sendAway(candidate: Candidate): void {
    candidate.leave();
    if (candidate.piece.used) return;
    this.replaced.add(candidate);
    candidate.startExitAnim(() => this.replaced.delete(candidate));
  }

  private enter(piece: TrayPiece): Candidate {
    const candidate = this.candidateOf(piece);
    const former = this.candidates.find((other) => other.piece === piece.former);
    if (former) candidate.takeOver(former);
    else candidate.startEntryAnim();
    return candidate;
  }

  private candidateOf(piece: TrayPiece): Candidate {
    return new Candidate(this.scene, piece, this.slotOf(piece), this.carriers[piece.slot] as Carrier);
  }

  private slotOf(piece: TrayPiece): Rect {
    return this.slots[piece.slot] as Rect;
  }
}
