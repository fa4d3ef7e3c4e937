import type { QrMatrix } from './qr-matrix.ts';

/** All that is in a code beside data and format: it tells a reader where the modules are. */
export function drawFunctionPatterns(matrix: QrMatrix, version: number): void {
  const last = matrix.size - 1;
  for (let i = 0; i <= last; i++) {
    matrix.setFunction(6, i, i % 2 === 0);
    matrix.setFunction(i, 6, i % 2 === 0);
  }
  drawFinder(matrix, 3, 3);
  drawFinder(matrix, last - 3, 3);
  drawFinder(matrix, 3, last - 3);

  const positions = alignmentPatternPositions(version);
  const end = positions.at(-1);
  for (const x of positions) {
    for (const y of positions) {
      const meetsFinder = (x === 6 && (y === 6 || y === end)) || (x === end && y === 6);
      if (!meetsFinder) drawAlignment(matrix, x, y);
    }
  }
  if (version >= 7) drawVersion(matrix, version);
}

/** A dark square in a dark frame, with a light margin as far as the code reaches. */
function drawFinder(matrix: QrMatrix, centerX: number, centerY: number): void {
  drawRings(matrix, centerX, centerY, { reach: 4, lightRings: [2, 4] });
}

function drawAlignment(matrix: QrMatrix, centerX: number, centerY: number): void {
  drawRings(matrix, centerX, centerY, { reach: 2, lightRings: [1] });
}

function drawRings(
  matrix: QrMatrix,
  centerX: number,
  centerY: number,
  { reach, lightRings }: { reach: number; lightRings: readonly number[] },
): void {
  for (let dy = -reach; dy <= reach; dy++) {
    for (let dx = -reach; dx <= reach; dx++) {
      const [x, y] = [centerX + dx, centerY + dy];
      const isInside = Math.min(x, y) >= 0 && Math.max(x, y) < matrix.size;
      const ring = Math.max(Math.abs(dx), Math.abs(dy));
      if (isInside) matrix.setFunction(x, y, !lightRings.includes(ring));
    }
  }
}

/** Both as columns and as rows. */
function alignmentPatternPositions(version: number): readonly number[] {
  if (version === 1) return [];
  const count = Math.floor(version / 7) + 2;
  const step =
    version === 32 ? 26 : Math.floor((4 * version + 2 * count + 1) / (2 * count - 2)) * 2;
  const last = 4 * version + 10;
  return Array.from({ length: count }, (_, i) => (i === 0 ? 6 : last - (count - 1 - i) * step));
}

function drawVersion(matrix: QrMatrix, version: number): void {
  const bits = withRemainder(version, 12, 0x1f25);
  for (let i = 0; i < 18; i++) {
    const across = matrix.size - 11 + (i % 3);
    const down = Math.floor(i / 3);
    matrix.setFunction(across, down, ((bits >>> i) & 1) === 1);
    matrix.setFunction(down, across, ((bits >>> i) & 1) === 1);
  }
}

/** Appends the check bits of a BCH code with this generator. */
export function withRemainder(value: number, bitCount: number, generator: number): number {
  let remainder = value;
  for (let i = 0; i < bitCount; i++) {
    remainder = (remainder << 1) ^ ((remainder >>> (bitCount - 1)) * generator);
  }
  return (value << bitCount) | remainder;
}

/** Fills the free modules in columns of two, from the right, up and down in turn. */
export function placeDataCodewords(matrix: QrMatrix, codewords: readonly number[]): void {
  const { size } = matrix;
  let placed = 0;
  let isUpward = true;
  for (let right = size - 1; right >= 1; right -= 2) {
    // The column of the timing pattern belongs to no pair.
    if (right === 6) right = 5;
    for (let step = 0; step < size; step++) {
      const y = isUpward ? size - 1 - step : step;
      for (const x of [right, right - 1]) {
        if (matrix.isFunction(x, y)) continue;
        const codeword = codewords[placed >>> 3] ?? 0;
        matrix.set(x, y, ((codeword >>> (7 - (placed & 7))) & 1) === 1);
        placed++;
      }
    }
    isUpward = !isUpward;
  }
}
