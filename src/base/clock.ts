/** Milliseconds since the epoch. */
export type Clock = () => number;

let clock: Clock = () => Date.now();

export const nowMs = (): number => clock();
export const nowIso = (): string => new Date(clock()).toISOString();

/** Stops or drives the time in tests, until the returned function is called. */
export function replaceClock(next: Clock): () => void {
  const previous = clock;
  clock = next;
  return () => {
    clock = previous;
  };
}
