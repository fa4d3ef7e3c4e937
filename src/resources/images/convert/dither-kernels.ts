import type { DitherAlgorithm } from '../../../model/resources/image-settings.ts';

/** Where the error of a pixel goes: columns to the right, rows down, and how much of it. */
export interface DitherKernel {
  readonly taps: readonly (readonly [dx: number, dy: number, weight: number])[];
  readonly divisor: number;
}

/** The pixel itself stands in the middle of the first row. */
function kernel(divisor: number, ...rows: readonly (readonly number[])[]): DitherKernel {
  const taps = rows.flatMap((weights, dy) =>
    weights.map((weight, column) => [column - 2, dy, weight] as const),
  );
  return { divisor, taps: taps.filter(([, , weight]) => weight > 0) };
}

export const ditherKernels: Readonly<
  Record<Exclude<DitherAlgorithm, 'NONE' | 'ORDERED'>, DitherKernel>
> = {
  FLOYD_STEINBERG: kernel(16, [0, 0, 0, 7, 0], [0, 3, 5, 1, 0]),
  JARVIS_JUDICE_NINKE: kernel(48, [0, 0, 0, 7, 5], [3, 5, 7, 5, 3], [1, 3, 5, 3, 1]),
  STUCKI: kernel(42, [0, 0, 0, 8, 4], [2, 4, 8, 4, 2], [1, 2, 4, 2, 1]),
};

/** Each number once, spread so that neighbours differ as much as they can. */
export const bayerMatrix8: readonly (readonly number[])[] = [
  [0, 32, 8, 40, 2, 34, 10, 42],
  [48, 16, 56, 24, 50, 18, 58, 26],
  [12, 44, 4, 36, 14, 46, 6, 38],
  [60, 28, 52, 20, 62, 30, 54, 22],
  [3, 35, 11, 43, 1, 33, 9, 41],
  [51, 19, 59, 27, 49, 17, 57, 25],
  [15, 47, 7, 39, 13, 45, 5, 37],
  [63, 31, 55, 23, 61, 29, 53, 21],
];
