/** Runs something later, unless the returned function is called before. */
export type Schedule = (run: () => void) => () => void;

const frameFallbackMs = 16;

export function afterMs(delayMs: number): Schedule {
  return (run) => {
    const timer = setTimeout(run, delayMs);
    return () => clearTimeout(timer);
  };
}

/** Just before the next picture is drawn. Tests have no pictures. */
export const onNextFrame: Schedule = (run) => {
  if (typeof requestAnimationFrame === 'undefined') return afterMs(frameFallbackMs)(run);
  const frame = requestAnimationFrame(run);
  return () => cancelAnimationFrame(frame);
};
