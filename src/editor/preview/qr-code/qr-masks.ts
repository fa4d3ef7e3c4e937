/*
 * Inverts data modules by a chosen mask and writes the format bits that name this mask and the
 * level. Format modules count as function modules once drawn, so they have to be drawn before data
 * is placed or a mask applied. The encoder then tries each mask in turn and redraws the bits for
 * it.
 */
import type { EccLevel } from './qr-codewords.ts';
import type { QrMatrix } from './qr-matrix.ts';
import { withRemainder } from './qr-patterns.ts';

/** Which data modules each mask inverts. */
const masks: readonly ((x: number, y: number) => boolean)[] = [
  (x, y) => (x + y) % 2 === 0,
  (_, y) => y % 2 === 0,
  (x) => x % 3 === 0,
  (x, y) => (x + y) % 3 === 0,
  (x, y) => (Math.floor(x / 3) + Math.floor(y / 2)) % 2 === 0,
  (x, y) => ((x * y) % 2) + ((x * y) % 3) === 0,
  (x, y) => (((x * y) % 2) + ((x * y) % 3)) % 2 === 0,
  (x, y) => (((x + y) % 2) + ((x * y) % 3)) % 2 === 0,
];

export const maskCount = masks.length;

export function applyMask(matrix: QrMatrix, mask: number): void {
  for (let y = 0; y < matrix.size; y++) {
    for (let x = 0; x < matrix.size; x++) {
      // Inverting twice restores the module, so a second call with the same mask undoes the first.
      if (masks[mask]?.(x, y) && !matrix.isFunction(x, y)) matrix.set(x, y, !matrix.get(x, y));
    }
  }
}

const levelBits: Readonly<Record<EccLevel, number>> = { M: 0, Q: 3, H: 2 };

/** Tells the reader the level and the mask, in two places. */
export function drawFormatBits(matrix: QrMatrix, level: EccLevel, mask: number): void {
  const { size } = matrix;
  // Level and mask make five bits, followed by ten check bits. For M with mask 0 all fifteen are
  // 0, and only the XOR gives dark modules.
  const bits = withRemainder((levelBits[level] << 3) | mask, 10, 0x537) ^ 0x5412;
  for (let i = 0; i < 15; i++) {
    const isDark = ((bits >>> i) & 1) === 1;
    if (i < 8) {
      matrix.setFunction(8, besideTiming(i), isDark);
      matrix.setFunction(size - 1 - i, 8, isDark);
    } else {
      matrix.setFunction(besideTiming(14 - i), 8, isDark);
      matrix.setFunction(8, size - 15 + i, isDark);
    }
  }
  // Dark whatever the format is; the loop leaves this module out, as its second copy resumes at
  // size - 7.
  matrix.setFunction(8, size - 8, true);
}

/**
 * Steps over the timing pattern in row and column 6: 5 stays 5, 6 becomes 7.
 */
function besideTiming(position: number): number {
  return position < 6 ? position : position + 1;
}
