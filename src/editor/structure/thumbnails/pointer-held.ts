import { useEffect } from 'react';

let isHeld = false;
const waiting: (() => void)[] = [];

/** For work that would disturb a drag. */
export function whenPointerIsUp(): Promise<void> {
  return isHeld ? new Promise((resolve) => waiting.push(resolve)) : Promise.resolve();
}

/** Someone has to watch, or no button would ever seem to be held. */
export function useWatchedPointer(): void {
  useEffect(() => {
    const watching = new AbortController();
    const options = { capture: true, signal: watching.signal };
    const release = () => {
      isHeld = false;
      for (const goOn of waiting.splice(0)) goOn();
    };
    const press = () => {
      isHeld = true;
    };
    window.addEventListener('pointerdown', press, options);
    window.addEventListener('pointerup', release, options);
    window.addEventListener('pointercancel', release, options);
    // Captured, it would also tell of every field that is left.
    window.addEventListener('blur', release, { signal: watching.signal });
    return () => {
      watching.abort();
      release();
    };
  }, []);
}
