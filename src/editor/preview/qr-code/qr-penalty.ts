import type { QrMatrix } from './qr-matrix.ts';

const penalties = { longRun: 3, block: 3, finderLike: 40, imbalance: 10 };

/** How much in a code could confuse a reader: large plain areas, and what looks like a finder. */
export function computeMaskPenalty(matrix: QrMatrix): number {
  const rows = matrix.toBoolMatrix();
  const columns = rows.map((_, x) => rows.map((row) => row[x] === true));
  const runs = [...rows, ...columns].map(runLengths);
  return (
    sum(runs.map((line) => sum(line.map(runPenalty)))) +
    sum(runs.map(countFinderLike)) * penalties.finderLike +
    countBlocks(rows) * penalties.block +
    imbalancePenalty(rows)
  );
}

/** Light and dark in turn. It begins and ends with a light run, which may be empty. */
function runLengths(line: readonly boolean[]): readonly number[] {
  const runs = [0];
  let isDark = false;
  for (const module of line) {
    if (module !== isDark) runs.push(0);
    isDark = module;
    runs.push((runs.pop() ?? 0) + 1);
  }
  return isDark ? [...runs, 0] : runs;
}

function runPenalty(length: number): number {
  return length >= 5 ? penalties.longRun + length - 5 : 0;
}

/** Runs as a finder pattern has them, with enough light on one side. */
function countFinderLike(runs: readonly number[]): number {
  return runs.filter((after, i) => {
    const [n = 0, b, c, d, e, before = 0] = [1, 2, 3, 4, 5, 6].map((back) => runs[i - back]);
    const isPattern = n > 0 && b === n && c === 3 * n && d === n && e === n;
    return i % 2 === 0 && isPattern && Math.max(before, after) >= 4 * n;
  }).length;
}

/** Squares of four modules in one colour. */
function countBlocks(rows: readonly (readonly boolean[])[]): number {
  const isBlock = (x: number, y: number) => {
    const [color, ...others] = [
      rows[y]?.[x],
      rows[y]?.[x + 1],
      rows[y + 1]?.[x],
      rows[y + 1]?.[x + 1],
    ];
    return others.every((other) => other === color);
  };
  const counts = rows.slice(1).map((row, y) => row.slice(1).filter((_, x) => isBlock(x, y)).length);
  return sum(counts);
}

/** Grows with every five percent that the dark modules are away from a half. */
function imbalancePenalty(rows: readonly (readonly boolean[])[]): number {
  const total = rows.length ** 2;
  const dark = sum(rows.map((row) => row.filter((isDark) => isDark).length));
  const steps = Math.ceil(Math.abs(20 * dark - 10 * total) / total) - 1;
  return Math.max(steps, 0) * penalties.imbalance;
}

function sum(numbers: readonly number[]): number {
  return numbers.reduce((total, number) => total + number, 0);
}
