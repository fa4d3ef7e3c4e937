import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { toByte } from '../c/c-text.ts';
import { optionsText } from './options-text.ts';
import { toSize } from './whole-numbers.ts';

export function rollerContext(widget: WidgetNode, { target }: BuildContext) {
  const { options, mode, selected } = propsOf(widget, 'lv_roller');
  return {
    options: optionsText(widget.rollerOptions, options),
    mode: target.lv(`LV_ROLLER_MODE_${mode}`),
    selected: toSize(selected),
  };
}

/** LVGL works the height out from font and border as they are now, so the styles come first. */
export function emitVisibleRowCount(widget: WidgetNode, object: string): string[] {
  const { visible_row_count: rows } = propsOf(widget, 'lv_roller');
  return [`lv_roller_set_visible_row_count(${object}, ${toByte(rows)});`];
}
