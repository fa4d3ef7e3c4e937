/*
 * Connects the style editor and the presets to one widget of the design, and shows neither for
 * types whose box styles would have no effect.
 */
import type { StyleChange } from '../../model/styles/style-change.ts';
import type { WidgetType } from '../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { design } from '../state/design-store.ts';
import { StylePresets } from './styles/presets/style-presets.tsx';
import { StyleEditor } from './styles/style-editor.tsx';

/** Types that draw themselves: the styles of their box would show nowhere. */
export const stylelessTypes: readonly string[] = [
  'lv_animimg',
  'lv_barcode',
  'lv_canvas',
  'lv_led',
  'lv_qrcode',
] satisfies WidgetType[];

export function WidgetStyle({ widget }: { readonly widget: WidgetNode }) {
  if (stylelessTypes.includes(widget.type)) return null;
  // Presets and editor share this callback. The list they pass replaces the widget's whole list of
  // changes, so it has to contain those that stay.
  const change = (styleChanges: readonly StyleChange[]) =>
    design.updateWidget(widget.id, { styleChanges });
  return (
    <StyleEditor
      widgetType={widget.type}
      styleChanges={widget.styleChanges ?? []}
      presets={<StylePresets widget={widget} onChange={change} />}
      onChange={change}
    />
  );
}
