import { useShallow } from 'zustand/shallow';
import type { Box } from '../../model/geometry/box.ts';
import { documentFrame } from '../state/edited-document.ts';
import { useDesign } from '../state/use-design.ts';
import { useLiveCanvas } from './live-canvas.ts';

export interface ComponentFrameBoxes {
  readonly stored: Box;
  /** Where the frame is dragged to. */
  readonly preview: Box | null;
}

export function useComponentFrame(): ComponentFrameBoxes {
  const stored = useDesign(useShallow(documentFrame));
  const preview = useLiveCanvas((live) => live.framePreview);
  return { stored, preview };
}
