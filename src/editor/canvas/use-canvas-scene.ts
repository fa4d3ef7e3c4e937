import { useStore } from 'zustand';
import { buildRevealStore } from '../state/build-reveal.ts';
import { useDesign } from '../state/use-design.ts';
import { type CanvasScene, canvasScene } from './canvas-scene.ts';
import { useLiveCanvas } from './live-canvas.ts';

/** What the canvas draws now: the design, or what a gesture would make of it. */
export function useCanvasScene(): CanvasScene {
  // What is held back isn't part of the design's state.
  useStore(buildRevealStore, ({ hiddenIds }) => hiddenIds);
  const scene = useDesign(canvasScene);
  return useLiveCanvas((live) => live.gesture?.draft) ?? scene;
}
