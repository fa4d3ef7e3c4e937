import type { PointerEvent } from 'react';
import type { ResizeCorner } from '../../model/geometry/snapping.ts';
import { t } from '../i18n/texts.ts';
import { design, designStore } from '../state/design-store.ts';
import { updateWidget } from '../state/editing.ts';
import { buildScene, canvasScene, stageBox } from './canvas-scene.ts';
import { followPress, type PressedPointer } from './follow-press.ts';
import { liveCanvas } from './live-canvas.ts';
import { beginWidgetResize, resizeWidget } from './widget-resize.ts';

/** Resizes a widget by one of its corners. With Ctrl it keeps its proportions. */
export function startWidgetResize(
  press: PointerEvent,
  handle: Element,
  id: string,
  corner: ResizeCorner,
): void {
  const state = designStore.getState();
  const resize = beginWidgetResize(canvasScene(state), id, corner);
  if (!resize) return;
  const stepTo = ({ dx, dy, ctrlKey }: PressedPointer) => {
    const { scale } = liveCanvas.getState().view;
    return resizeWidget(resize, dx / scale, dy / scale, ctrlKey);
  };
  const stop = () => liveCanvas.setState({ gesture: null });
  followPress(press, handle, {
    move(pointer) {
      const { box, guides } = stepTo(pointer);
      // A trial run, so that the canvas shows what the store will make of the new size.
      const draft = buildScene(updateWidget(state, id, box));
      const entry = draft.byId.get(id) ?? resize.entry;
      const { w, h } = entry.widget;
      const hint = pointer.ctrlKey ? ` · ${t('canvas.proportionalResizeHint')}` : '';
      const text = `${w} × ${h} px${hint}`;
      liveCanvas.setState({ gesture: { box: stageBox(entry), text, guides, draft } });
    },
    end(pointer) {
      stop();
      design.updateWidget(id, stepTo(pointer).box);
    },
    cancel: stop,
  });
}
