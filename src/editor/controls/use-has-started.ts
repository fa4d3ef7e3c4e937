import { useEffect, useState } from 'react';

let hasStarted = false;

/** False while the page draws its first picture. What that can do without comes after it. */
export function useHasStarted(): boolean {
  const [isKnown, setIsKnown] = useState(hasStarted);
  useEffect(() => {
    const callback = requestIdleCallback(
      () => {
        hasStarted = true;
        setIsKnown(true);
      },
      { timeout: longestWaitMs },
    );
    return () => cancelIdleCallback(callback);
  }, []);
  return isKnown;
}

const longestWaitMs = 300;
