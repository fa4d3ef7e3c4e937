import { polarPoint } from '../../../model/geometry/polar-point.ts';

/** The ticks of a round scale. Those in a fixed distance have numbers. */
export interface Dial {
  readonly ticks: number;
  /** 0: none has a number. */
  readonly majorEvery: number;
  readonly min: number;
  readonly max: number;
  /** In degrees, as is the angle of the first tick. */
  readonly angleRange: number;
  readonly rotation: number;
}

/** More of them never have room, and a damaged file may ask for billions. */
const mostNumbers = 40;

/** In pixels, so that two numbers beside each other don't read as one. */
const leastGap = 4;

/** How far from the centre the numbers of a dial have to stand so that none covers another. */
export function leastNumberRadius(
  dial: Dial,
  digitHeight: number,
  widthOf: (text: string) => number,
): number {
  const numbers = numbersOf(dial).map(({ text, angle }) => ({
    width: widthOf(text),
    ...polarPoint(0, 0, 1, angle),
  }));
  const radii = numbers.flatMap((a, index) =>
    numbers.slice(index + 1).map((b) => {
      const across = ((a.width + b.width) / 2 + leastGap) / Math.abs(a.x - b.x);
      const down = digitHeight / Math.abs(a.y - b.y);
      return Math.min(across, down);
    }),
  );
  // The first and the last one of a full circle stand on one place, at any size.
  return Math.max(0, ...radii.filter((radius) => radius < 1000));
}

function numbersOf({ ticks, majorEvery, min, max, angleRange, rotation }: Dial) {
  if (ticks < 2 || majorEvery < 1) return [];
  const length = Math.min(mostNumbers, Math.floor((ticks - 1) / majorEvery) + 1);
  return Array.from({ length }, (_, index) => {
    const share = (index * majorEvery) / (ticks - 1);
    const text = String(Math.trunc(min + share * (max - min)));
    return { text, angle: rotation + share * angleRange };
  });
}
