import { findWidgetDef } from '../../model/widgets/widget-catalogue.ts';
import { t } from '../i18n/texts.ts';
import { designStore } from '../state/design-store.ts';
import { canvasScene } from './canvas-scene.ts';

/** The tooltip of a widget on the canvas. */
export function describeWidget(id: string): string {
  const state = designStore.getState();
  const widget = canvasScene(state).byId.get(id)?.widget;
  if (!widget) return '';
  const { type, x, y, w, h } = widget;
  const name = findWidgetDef(type, state.kzProject?.lvglVersion)?.displayName ?? type;
  return `${name}\n${t('canvas.position')}: (${x}, ${y})\n${t('canvas.size')}: ${w}×${h}`;
}
