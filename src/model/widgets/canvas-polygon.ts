import type { Point } from '../geometry/box.ts';

/**
 * LVGL 8 follows both sides of a polygon from its highest point to the lowest, and hangs when one
 * goes up again, as in a star. With more slanted sides than it has masks it reads foreign memory.
 */
export function canFillPolygon(points: readonly Point[]): boolean {
  const sides = points.map((from, index) => {
    const to = points[index + 1] ?? points[0] ?? from;
    return { across: to.x - from.x, down: to.y - from.y };
  });
  const ways = sides.map(({ down }) => Math.sign(down)).filter((way) => way !== 0);
  const turns = ways.filter((way, index) => way !== ways.at(index - 1));
  const slanted = sides.filter(({ across, down }) => across !== 0 && down !== 0);
  return turns.length <= 2 && slanted.length <= 14;
}
