const rounds = 10;
const warmUpRounds = 3;

/** The median time of one thing against that of another, measured in turns. */
export async function ratio(ours: () => unknown, yardstick: () => unknown): Promise<number> {
  const times = { ours: [] as number[], yardstick: [] as number[] };
  for (let round = -warmUpRounds; round < rounds; round++) {
    const [a, b] = [await msFor(ours), await msFor(yardstick)];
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
