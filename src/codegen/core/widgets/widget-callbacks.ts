/*
 * Boils a list of widgets down to flags that tell which callbacks their screen or component needs.
 * Some flags follow from the widgets alone. Others also need a trait of the LVGL target, and where
 * that trait is false the widgets aren't looked at.
 */
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { isScatterChart } from './lv_chart.ts';
import { typesPinyin } from './lv_keyboard.ts';
import { spinboxButtons } from './lv_spinbox.ts';

/** Which functions the widgets of a screen or a component register for themselves. */
export function widgetCallbacks(widgets: readonly WidgetNode[], { target }: BuildContext) {
  // An empty list gives false. One lv_spinbox sets both hasSpinboxes and hasTextAreas.
  const hasType = (...types: readonly string[]) => widgets.some(({ type }) => types.includes(type));
  return {
    hasScatterCharts: target.traits.leaksXValues && widgets.some(isScatterChart),
    hasSpinboxes: hasType('lv_spinbox'),
    hasSpinboxButtons: widgets.some((widget) => spinboxButtons(widget, '').length > 0),
    hasTileViews: hasType('lv_tileview'),
    hasTextAreas: hasType('lv_textarea', 'lv_spinbox'),
    hasPinyin: target.traits.overrunsPinyin && widgets.some(typesPinyin),
    hasOneCheckedMatrices: target.traits.seeksCheckedButton && widgets.some(hasOneCheckedMatrix),
  };
}

/** The Pinyin input method offers its candidates in one. */
function hasOneCheckedMatrix(widget: WidgetNode): boolean {
  // The type is compared before one_checked is read, as propsOf reads the properties as those of a
  // button matrix.
  return (
    typesPinyin(widget) ||
    (widget.type === 'lv_btnmatrix' && propsOf(widget, 'lv_btnmatrix').one_checked)
  );
}
