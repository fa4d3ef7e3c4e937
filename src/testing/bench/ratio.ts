const rounds = 10;
const warmUpRounds = 3;

/** The median time of one thing against that of another, measured in turns. */
export const ratio = (ours: () => unknown, yardstick: () => unknown): Promise<number> =>
  ratioOfTimes(
    () => msFor(ours),
    () => msFor(yardstick),
  );

/** The ratio of two things that measure their time themselves. */
export async function ratioOfTimes(
  ours: () => Promise<number>,
  yardstick: () => Promise<number>,
): Promise<number> {
  const times = { ours: [] as number[], yardstick: [] as number[] };
  for (let round = -warmUpRounds; round < rounds; round++) {
    const [a, b] = [await ours(), await yardstick()];
    if (round < 0) continue;
    times.ours.push(a);
    times.yardstick.push(b);
  }
  return median(times.ours) / median(times.yardstick);
}

async function msFor(work: () => unknown): Promise<number> {
  const start = performance.now();
  await work();
  return performance.now() - start;
}

export function median(values: readonly number[]): number {
  return values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? NaN;
}
