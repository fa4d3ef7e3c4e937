import { useShallow } from 'zustand/shallow';
import type { Size } from '../../model/geometry/box.ts';
import { displaySize } from '../state/edited-document.ts';
import { useDesign } from '../state/use-design.ts';

export function useDisplaySize(): Size {
  return useDesign(useShallow(displaySize));
}
