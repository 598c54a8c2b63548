import type { PlanPoint } from '../site-plan-record';
import { type Box, overlap } from './geometry';
import { BADGE_RADIUS, INTEREST_COLOUR } from './painter';
import { pinHead } from './pin';
import type { Figure } from './scene';

/** Milliseconds in which a halo grows and fades. */
const CYCLE = 3030;
/** Its radius at the end, in plan pixels. */
const LARGEST = 41;

/** A count of interests with a halo. Inside `hole` the halo is left out, so that the count stays legible. */
export interface Halo {
  at: PlanPoint;
  hole: number;
}

/** The halos in a part of the plan. */
export function halosOf(scene: readonly Figure[], part: Box): Halo[] {
  return scene.flatMap((figure) => {
    if (!('count' in figure) || !figure.count || !overlap(figure.box, part)) return [];
    if (figure.kind === 'badge') return [{ at: figure.at, hole: BADGE_RADIUS }];
    return [{ at: pinHead(figure.at, figure.scale), hole: BADGE_RADIUS * figure.scale }];
  });
}

/**
 * Makes halos pulse in sync, and returns the function that ends it.
 * @param clear empties their layer and returns its context
 */
export function startPulse(
  halos: readonly Halo[],
  clear: () => CanvasRenderingContext2D,
): () => void {
  let start: number | undefined;
  let frame = requestAnimationFrame(function next(now) {
    start ??= now;
    drawHalos(clear(), halos, ((now - start) % CYCLE) / CYCLE);
    frame = requestAnimationFrame(next);
  });
  return () => {
    cancelAnimationFrame(frame);
    clear();
  };
}

function drawHalos(context: CanvasRenderingContext2D, halos: readonly Halo[], phase: number): void {
  const radius = 1 + phase * (LARGEST - 1);
  context.globalAlpha = 1 - phase;
  context.fillStyle = INTEREST_COLOUR;
  for (const { at, hole } of halos) {
    if (radius <= hole) continue;
    context.beginPath();
    context.arc(at.X, at.Y, radius, 0, 2 * Math.PI);
    context.arc(at.X, at.Y, hole, 2 * Math.PI, 0, true);
    context.fill();
  }
}
