/*
 * Turns a number of wiped lines into a function that gives each wiped block its sparks. The
 * picture and its sprite are chosen once per call and shared by all the blocks, so only the
 * splinters depend on the block.
 */
import { CanvoSprite } from "../../../canvas/canvo-sprite";
import type { BlockData } from "../../rules/block-data";
import type { Scene } from "../scene";
import type { Sparks } from "./wipe-burst";
import { wipeParticlePicture } from "./wipe-particle-picture";

/** Chooses what flies out of each wiped cell: splinters of its block for a single line, stars for several. */
export function wipeSparks(scene: Scene, lineCount: number): (block: BlockData) => Sparks[] {
  const picture = wipeParticlePicture(scene, lineCount);
  // Without a picture nothing flies at all, not even splinters.
  if (!picture) return () => [];
  const sprite = new CanvoSprite(scene.stage, picture);
  // Zero lines get stars too.
  if (lineCount !== 1) {
    const stars: Sparks = {
      count: 3,
      sizes: [0.6, 1],
      seconds: [0.7, 1.1],
      render: (canvas, rect, opacity) => sprite.render(canvas, rect, opacity),
    };
    return () => [stars];
  }
  const glint: Sparks = {
    count: 1,
    sizes: [0.4, 0.7],
    seconds: [0.4, 0.7],
    render: (canvas, rect, opacity) => sprite.render(canvas, rect, opacity),
  };
  return (block) => [
    {
      count: 4,
      sizes: [0.16, 0.36],
      seconds: [0.5, 0.9],
      render: (canvas, rect, opacity) => scene.looks.render(canvas, block, rect, opacity),
    },
    glint,
  ];
}
