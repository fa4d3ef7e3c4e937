import { isInnerWidget } from './expanded-tree.ts';

/** The pointer goes down on a widget. */
export interface WidgetPress {
  readonly id: string;
  /** Shift, Ctrl or Meta. */
  readonly isAdditive: boolean;
  /** Alt. */
  readonly picksBelow: boolean;
  /** The widgets under the pointer, topmost first. */
  readonly stack: readonly string[];
}

export interface WidgetPressPlan {
  readonly select?: { readonly id: string; readonly additive: boolean };
  /** Follows the pointer from now on, together with the rest of the selection it belongs to. */
  readonly dragId?: string;
  /** Is selected alone if the pointer doesn't move before it is released. */
  readonly clickId?: string;
  /** Lies under others; the next press on them still drags it. */
  readonly pickedBelowId?: string;
}

export function planWidgetPress(
  { id, isAdditive, picksBelow, stack }: WidgetPress,
  selectedIds: readonly string[],
  pickedBelowId?: string,
): WidgetPressPlan {
  if (picksBelow) {
    const picked = nextStackedWidgetId(stack, selectedIds, id);
    const select = { id: picked, additive: isAdditive };
    return isAdditive ? { select } : { select, dragId: draggable(picked), pickedBelowId: picked };
  }
  if (isAdditive) return { select: { id, additive: true } };
  if (
    pickedBelowId !== undefined &&
    selectedIds.includes(pickedBelowId) &&
    stack.indexOf(pickedBelowId) > stack.indexOf(id)
  ) {
    return { dragId: pickedBelowId, clickId: id, pickedBelowId };
  }
  // A press on one of several selected widgets may be the start of moving them all.
  if (selectedIds.length > 1 && selectedIds.includes(id)) return { dragId: id, clickId: id };
  return { select: { id, additive: false }, dragId: draggable(id) };
}

/** Goes one widget deeper than the topmost selected one, and from the lowest back to the top. */
function nextStackedWidgetId(
  stack: readonly string[],
  selectedIds: readonly string[],
  ownId: string,
): string {
  const ids = [...new Set(stack)];
  const selectedAt = ids.findIndex((id) => selectedIds.includes(id));
  return ids[(selectedAt + 1) % ids.length] ?? ownId;
}

/** An inner widget of a component instance has the place that its component gives it. */
function draggable(id: string): string | undefined {
  return isInnerWidget(id) ? undefined : id;
}
