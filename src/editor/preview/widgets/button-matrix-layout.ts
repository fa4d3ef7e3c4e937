import type { Box } from '../../../model/geometry/box.ts';

export interface MatrixGaps {
  readonly row: number;
  readonly column: number;
}

/**
 * Where LVGL puts the buttons of a matrix. Each row is a list of widths in units; a row fills the
 * area whatever the sum of its units.
 */
export function layoutButtons(
  rows: readonly (readonly number[])[],
  { x, y, w, h }: Box,
  gaps: MatrixGaps,
): readonly (readonly Box[])[] {
  const height = h - gaps.row * (rows.length - 1);
  return rows.map((units, row) => {
    const [top, bottom] = pieceOf(height, row, row + 1, rows.length);
    const width = Math.max(0, w - gaps.column * (units.length - 1));
    const unitCount = sum(units);
    return units.map((unit, index) => {
      const before = sum(units.slice(0, index));
      const [left, right] = pieceOf(width, before, before + unit, unitCount);
      return {
        x: x + left + index * gaps.column,
        y: y + top + row * gaps.row,
        w: right - left,
        h: bottom - top,
      };
    });
  });
}

/** Whole pixels, so that neighbours neither overlap nor part. */
function pieceOf(length: number, from: number, to: number, count: number) {
  return [Math.trunc((length * from) / count), Math.trunc((length * to) / count)] as const;
}

function sum(numbers: readonly number[]): number {
  return numbers.reduce((total, number) => total + number, 0);
}
