import { useEffect } from 'react';
import { useShallow } from 'zustand/shallow';
import { isEscape } from '../controls/pressed-key.ts';
import { isTextEntryElement } from '../controls/text-entry.ts';
import type { DesignState, SelectionState } from '../state/design-state.ts';
import { design, designStore } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';
import { canvasScene } from './canvas-scene.ts';
import { isInnerWidget } from './expanded-tree.ts';
import { liveCanvas, useLiveCanvas } from './live-canvas.ts';
import { selectOnCanvas } from './select-on-canvas.ts';

type Selection = Pick<SelectionState, 'selectedIds' | 'selectedInstanceChild'>;

/** Lets the user select the widgets inside a component instance. Other widgets have none. */
export function enterInstance(id: string): void {
  const entry = canvasScene(designStore.getState()).byId.get(id);
  if (!entry?.widget.componentId || isInnerWidget(id)) return;
  selectOnCanvas(id);
  liveCanvas.setState({ enteredInstanceId: id });
}

/** The instance whose inner widgets can be selected. Escape leaves it. */
export function useEnteredInstance(): string | null {
  const entered = useLiveCanvas((live) => live.enteredInstanceId);
  const selection = useDesign(useShallow(selectionOf));
  const current = stillEntered(entered, selection);
  useEffect(() => {
    liveCanvas.setState({ enteredInstanceId: current });
    if (current === null) return;
    const leave = (event: KeyboardEvent) => {
      // The key may have been meant for a field, or have closed a menu or dialog, which says so.
      const isTaken = event.defaultPrevented || isTextEntryElement(event.target);
      if (!isEscape(event) || isTaken) return;
      design.selectInstanceChild(current, null);
      liveCanvas.setState({ enteredInstanceId: null });
    };
    window.addEventListener('keydown', leave);
    return () => window.removeEventListener('keydown', leave);
  }, [current]);
  return current;
}

function selectionOf({ selectedIds, selectedInstanceChild }: DesignState): Selection {
  return { selectedIds, selectedInstanceChild };
}

/** An instance is left with its selection, and entered by selecting one of its widgets elsewhere. */
export function stillEntered(
  enteredId: string | null,
  { selectedIds, selectedInstanceChild }: Selection,
): string | null {
  const id = selectedInstanceChild?.instanceId ?? enteredId;
  return id !== null && selectedIds.includes(id) ? id : null;
}
