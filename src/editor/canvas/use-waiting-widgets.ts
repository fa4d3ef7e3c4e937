import { useEffect, useMemo, useState } from 'react';
import { useShallow } from 'zustand/shallow';
import type { CanvasScene } from './canvas-scene.ts';
import { useLiveCanvas } from './live-canvas.ts';
import { shownPart, widgetsOutOfView } from './out-of-view.ts';
import { useDisplaySize } from './use-display-size.ts';

/** Drawing so many widgets holds nobody up. */
const stepSize = 20;
const maxIdleWaitMs = 100;

/**
 * A document opens with the widgets that can be seen. These are the others: they are drawn step by
 * step, or as soon as they come into view.
 */
export function useWaitingWidgets(scene: CanvasScene): ReadonlySet<string> {
  const display = useDisplaySize();
  const [undrawn, setUndrawn] = useState<ReadonlySet<string>>(() => new Set(scene.byId.keys()));
  const place = useLiveCanvas(
    useShallow(({ view, area }) => (undrawn.size > 0 ? { view, area } : undefined)),
  );
  const waiting = useMemo(() => {
    if (!place) return undrawn;
    const outside = widgetsOutOfView(scene, shownPart(place.view, place.area, display));
    return new Set([...undrawn].filter((id) => outside.has(id)));
  }, [undrawn, scene, place, display]);
  useEffect(() => {
    if (undrawn.size === 0) return;
    const drawNext = () => setUndrawn(new Set([...waiting].slice(stepSize)));
    const turn = requestIdleCallback(drawNext, { timeout: maxIdleWaitMs });
    return () => cancelIdleCallback(turn);
  }, [undrawn, waiting]);
  return waiting;
}
