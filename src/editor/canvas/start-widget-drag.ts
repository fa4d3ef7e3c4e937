import type { PointerEvent } from 'react';
import { projectDispRes } from '../../model/geometry/display-resolution.ts';
import { type DropContainer, findDropContainer } from '../../model/geometry/drop-container.ts';
import { design, designStore } from '../state/design-store.ts';
import { documentFrame } from '../state/edited-document.ts';
import { canvasScene } from './canvas-scene.ts';
import { setDropTargetHighlight } from '../controls/drop-target-highlight.ts';
import { followPress, type PressedPointer } from './follow-press.ts';
import { type LiftedWidgets, liftWidgets } from './lifted-widgets.ts';
import { liveCanvas } from './live-canvas.ts';
import {
  beginWidgetDrag,
  dragWidgets,
  dropWidget,
  movedBox,
  type WidgetDrag,
} from './widget-drag.ts';

/** Drags a widget, or the selection that it belongs to. A press that moves nothing is a click. */
export function startWidgetDrag(
  press: PointerEvent,
  overlay: Element,
  id: string,
  onClick: () => void,
): void {
  const state = designStore.getState();
  const drag = beginWidgetDrag(canvasScene(state), state.widgets, state.selectedIds, id);
  if (!drag) return;
  let lifted: LiftedWidgets | undefined;
  const stepTo = ({ dx, dy }: PressedPointer) => {
    const { scale } = liveCanvas.getState().view;
    return dragWidgets(drag, dx / scale, dy / scale);
  };
  const stop = () => {
    lifted?.putBack();
    setDropTargetHighlight(null);
    liveCanvas.setState({ gesture: null });
  };
  followPress(press, overlay, {
    move(pointer) {
      const { dx, dy, guides } = stepTo(pointer);
      lifted ??= liftWidgets(drag.movingIds);
      lifted.moveBy(dx, dy);
      setDropTargetHighlight(containerUnder(drag, dx, dy)?.id ?? null);
      const { x, y } = drag.entry.widget;
      const box = movedBox(drag.bounds, dx, dy);
      const text = `[${x + dx},${y + dy}]`;
      liveCanvas.setState({ gesture: { box, text, guides, dx, dy } });
    },
    end(pointer) {
      const { dx, dy } = stepTo(pointer);
      stop();
      if (dx === 0 && dy === 0) onClick();
      else drop(drag, dx, dy);
    },
    cancel: stop,
  });
}

function drop(drag: WidgetDrag, dx: number, dy: number): void {
  if (drag.isGroup) return design.moveWidgetsBy(drag.ids, dx, dy);
  const frame = documentFrame(designStore.getState());
  const { id, parentId, x, y } = dropWidget(drag, dx, dy, containerUnder(drag, dx, dy), frame);
  if (parentId === drag.entry.parentId) design.moveWidget(id, x, y);
  else design.reparentWidget(id, parentId, x, y);
}

/** What takes the widget if it is dropped. The widgets of a group stay in their containers. */
function containerUnder(drag: WidgetDrag, dx: number, dy: number): DropContainer | undefined {
  const { id, type } = drag.entry.widget;
  // A keyboard always stands on the top level.
  if (drag.isGroup || type === 'lv_keyboard') return undefined;
  const state = designStore.getState();
  const { widgets, activeSlots, kzProject } = state;
  const frame = documentFrame(state);
  const { x, y, w, h } = movedBox(drag.bounds, dx, dy);
  return findDropContainer(
    widgets,
    x + w / 2,
    y + h / 2,
    id,
    activeSlots,
    frame.x,
    frame.y,
    projectDispRes(kzProject),
    kzProject?.lvglVersion,
  );
}
