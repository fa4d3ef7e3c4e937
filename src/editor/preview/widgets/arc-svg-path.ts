import { polarPoint } from '../../../model/geometry/polar-point.ts';

/** The part of a circle that lies clockwise between two directions in degrees. */
export function arcSvgPath(
  cx: number,
  cy: number,
  radius: number,
  startDeg: number,
  endDeg: number,
): string {
  const span = endDeg - startDeg;
  const start = polarPoint(cx, cy, radius, startDeg);
  const arcTo = (degrees: number, isLarge: boolean) => {
    const { x, y } = polarPoint(cx, cy, radius, degrees);
    return `A ${radius} ${radius} 0 ${Number(isLarge)} 1 ${x} ${y}`;
  };
  const move = `M ${start.x} ${start.y}`;
  // An arc that ends where it starts would be nothing.
  return span >= 360
    ? `${move} ${arcTo(startDeg + 180, true)} A ${radius} ${radius} 0 1 1 ${start.x} ${start.y}`
    : `${move} ${arcTo(endDeg, span > 180)}`;
}
