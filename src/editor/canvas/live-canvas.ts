import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { PreviewRect } from '../../bridge/preview-operations.ts';
import type { Box, Point, Size } from '../../model/geometry/box.ts';
import type { Guide } from '../../model/geometry/snapping.ts';
import type { CanvasScene } from './canvas-scene.ts';
import { type CanvasView, unmovedView } from './canvas-view.ts';

/**
 * What follows the pointer. The few elements that show it read it here and are drawn alone; the
 * design stays as it is until the pointer is released.
 */
export interface LiveCanvas {
  readonly view: CanvasView;
  /** The canvas area in screen pixels. */
  readonly area: Size;
  /** The pointer in display pixels. */
  readonly pointer: Point;
  readonly gesture: WidgetGesture | null;
  /** In the canvas area, in screen pixels. */
  readonly marquee: Box | null;
  /** The frame of the edited component while it is dragged. */
  readonly framePreview: Box | null;
  /** The component instance whose inner widgets can be selected. */
  readonly enteredInstanceId: string | null;
  /** Whether the code of the selected widget is shown. Null as long as the preference decides. */
  readonly isCodeCardOpen: boolean | null;
}

/** The selected widgets on their way to another place or size. */
export interface WidgetGesture {
  /** Around them, on the stage. */
  readonly box: Box;
  /** The place or size of the widgets in words. */
  readonly text: string;
  readonly guides: readonly Guide[];
  /** The widgets' new boxes, seen from their parents. */
  readonly moved: readonly PreviewRect[];
  /** How far they were dragged, in display pixels. */
  readonly shift?: Point;
  /** The design with the resized widget as large as it would become. */
  readonly draft?: CanvasScene;
}

const stillCanvas: LiveCanvas = {
  view: unmovedView,
  area: { w: 0, h: 0 },
  pointer: { x: 0, y: 0 },
  gesture: null,
  marquee: null,
  framePreview: null,
  enteredInstanceId: null,
  isCodeCardOpen: null,
};

export const liveCanvas = createStore<LiveCanvas>(() => stillCanvas);

export function resetLiveCanvas(): void {
  liveCanvas.setState(stillCanvas);
}

export function useLiveCanvas<Selected>(selector: (live: LiveCanvas) => Selected): Selected {
  return useStore(liveCanvas, selector);
}
