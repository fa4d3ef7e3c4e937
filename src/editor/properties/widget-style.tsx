import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { design } from '../state/design-store.ts';
import { StyleEditor } from './styles/style-editor.tsx';

/** These draw themselves; the styles of their box would show nowhere. */
export const stylelessTypes: readonly string[] = [
  'lv_animimg',
  'lv_barcode',
  'lv_canvas',
  'lv_led',
  'lv_qrcode',
];

export function WidgetStyle({ widget }: { readonly widget: WidgetNode }) {
  if (stylelessTypes.includes(widget.type)) return null;
  return (
    <StyleEditor
      widgetType={widget.type}
      styleChanges={widget.styleChanges ?? []}
      onChange={(styleChanges) => design.updateWidget(widget.id, { styleChanges })}
    />
  );
}
