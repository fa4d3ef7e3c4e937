import type { Box } from '../../model/geometry/box.ts';
import { invalidArgument } from './tool-failure.ts';

/** LVGL 8 takes larger numbers for something else, such as a share of the parent. */
const farthest = 8191;

/** What a client has left out may be missing. */
export function checkPlace(place: { readonly [Side in keyof Box]?: number | undefined }): void {
  for (const [side, pixels = 0] of Object.entries(place)) {
    if (Math.abs(pixels) <= farthest) continue;
    throw invalidArgument(
      `${side} ${pixels} is farther than LVGL can reach.`,
      `Positions and sizes go up to ${farthest} pixels.`,
    );
  }
}
