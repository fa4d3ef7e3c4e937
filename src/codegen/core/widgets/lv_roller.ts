import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { enumConstant } from '../c/enum-constant.ts';
import { optionsText } from './options-text.ts';
import { propNumber } from './widget-props.ts';

export function rollerContext(widget: WidgetNode, build: BuildContext) {
  return {
    options: optionsText(widget, widget.rollerOptions),
    mode: enumConstant('rollerMode', widget.properties.mode, build),
    selected: propNumber(widget, 'selected') ?? 0,
  };
}

/** LVGL works the height out from font and border as they are now, so the styles come first. */
export function emitVisibleRowCount(widget: WidgetNode, object: string): string[] {
  const rows = propNumber(widget, 'visible_row_count') ?? 3;
  return [`lv_roller_set_visible_row_count(${object}, ${rows});`];
}
