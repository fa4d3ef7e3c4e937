import type { Point } from '../../model/geometry/box.ts';

/** Where a key leads from one of several items that stand in rows: at the ends, to none. */
export const arrowSteps: Readonly<
  Record<string, (places: readonly Point[], from: number) => number>
> = {
  ArrowLeft: (_, from) => from - 1,
  ArrowRight: (_, from) => from + 1,
  ArrowUp: (places, from) => inNextRow(places, from, -1),
  ArrowDown: (places, from) => inNextRow(places, from, 1),
  Home: () => 0,
  End: (places) => places.length - 1,
};

/** The item that stands most directly above or below. */
function inNextRow(places: readonly Point[], from: number, direction: 1 | -1): number {
  const { x = 0, y = 0 } = places[from] ?? {};
  const ahead = places.flatMap((place, index) => {
    const down = (place.y - y) * direction;
    return down > 0 ? [{ index, down, across: Math.abs(place.x - x) }] : [];
  });
  const [nearest] = ahead.toSorted((a, b) => a.down - b.down || a.across - b.across);
  return nearest?.index ?? -1;
}
