const rounds = 10;
const warmUpRounds = 3;
/** Before that, code which takes but a millisecond is several times slower. Busy machines need long. */
const msUntilCompiled = 2000;

/** The median time of one thing against that of another, measured in turns. */
export const ratio = (ours: () => unknown, yardstick: () => unknown): Promise<number> =>
  ratioOfTimes(
    () => msFor(ours),
    () => msFor(yardstick),
  );

/** For things that take but a millisecond, in which a busy machine may hold up either. */
export function ratioOfMany(ours: () => unknown, yardstick: () => unknown): Promise<number> {
  const many = (work: () => unknown) => () => {
    for (let times = 0; times < 20; times++) work();
  };
  const start = performance.now();
  while (performance.now() - start < msUntilCompiled) ours();
  return ratio(many(ours), many(yardstick));
}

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
