/** How many ticks of a scale are major when every n-th one is. */
export function majorTickCountOf(total: number, every: number): number {
  const [ticks, step] = [Math.trunc(total), Math.trunc(every)];
  return ticks > 0 && step > 0 ? Math.floor((ticks - 1) / step) + 1 : 0;
}

/** The distance between major ticks that comes closest to a wished number of them. */
export function majorTickEveryFor(total: number, count: number): number {
  const gaps = Math.max(1, Math.trunc(count)) - 1;
  const ticks = Math.max(1, Math.trunc(total));
  const every = gaps === 0 ? ticks : Math.round((ticks - 1) / gaps);
  return Math.min(Math.max(every, 1), 255);
}
