import { design, designStore } from '../../state/design-store.ts';
import { hasMovableSelection } from '../commands/edit-commands.tsx';

/** Pixels for each press; with Shift it is one. */
const arrowNudgeStep = 10;

const arrowKeyVectors: Readonly<Record<string, readonly [number, number]>> = {
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
};

/** Moves the selected widgets by an arrow key. Without any, the key scrolls as usual. */
export function nudgeSelection(press: KeyboardEvent): boolean {
  const vector = arrowKeyVectors[press.key];
  const isPlain = !press.ctrlKey && !press.metaKey && !press.altKey;
  // A list that the keys move through has used them already.
  if (!vector || !isPlain || press.defaultPrevented) return false;
  if (!hasMovableSelection(designStore.getState())) return false;
  const step = press.shiftKey ? 1 : arrowNudgeStep;
  design.moveSelectedWidgets(vector[0] * step, vector[1] * step);
  return true;
}
