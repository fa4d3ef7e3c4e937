import { useDesign } from '../state/use-design.ts';
import { type CanvasScene, canvasScene } from './canvas-scene.ts';
import { useLiveCanvas } from './live-canvas.ts';

/** What the canvas draws now: the design, or what a gesture would make of it. */
export function useCanvasScene(): CanvasScene {
  const scene = useDesign(canvasScene);
  return useLiveCanvas((live) => live.gesture?.draft) ?? scene;
}
