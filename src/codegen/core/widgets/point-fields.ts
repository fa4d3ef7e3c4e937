import type { Point } from '../../../model/geometry/box.ts';
import { toInt16 } from './whole-numbers.ts';

/** Points as the template of a widget puts them into a C array. */
export function pointFields(points: readonly Point[]) {
  const pairs = points.map(({ x, y }) => `{${toInt16(x)}, ${toInt16(y)}}`);
  return { pointsInitializer: `{${pairs.join(', ')}}`, pointCount: points.length };
}
