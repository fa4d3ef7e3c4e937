import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { toCStringLiteral } from '../c/c-text.ts';
import { cellRows } from './cell-rows.ts';
import { propBool } from './widget-props.ts';

export function buttonMatrixContext(widget: WidgetNode) {
  const rows = buttonRows(widget).map((row) => row.map(toCStringLiteral));
  return {
    mapVarName: `${widget.varName}_map`,
    // A line feed in place of a button begins the next row.
    map: rows.flatMap((row, index) => (index === 0 ? row : [toCStringLiteral('\n'), ...row])),
    oneChecked: propBool(widget, 'one_checked'),
  };
}

/** Without blank buttons: LVGL takes an empty text for the end of the map. */
function buttonRows(widget: WidgetNode): readonly (readonly string[])[] {
  const rows = cellRows(widget, widget.btnMatrixMap, 'map')
    .map((row) => row.map((text) => text.trim()).filter((text) => text))
    .filter((row) => row.length > 0);
  return rows.length > 0 ? rows : [['Btn1', 'Btn2', 'Btn3']];
}
