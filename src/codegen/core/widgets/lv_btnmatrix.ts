import { buttonRowsOrDefault } from '../../../model/widgets/button-rows.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { toCStringLiteral } from '../c/c-text.ts';
import { cellRows } from './cell-rows.ts';
import { propBool } from './widget-props.ts';

export function buttonMatrixContext(widget: WidgetNode) {
  const texts = buttonRowsOrDefault(cellRows(widget, widget.btnMatrixMap, 'map'));
  const rows = texts.map((row) => row.map(toCStringLiteral));
  return {
    mapVarName: `${widget.varName}_map`,
    // A line feed in place of a button begins the next row.
    map: rows.flatMap((row, index) => (index === 0 ? row : [toCStringLiteral('\n'), ...row])),
    oneChecked: propBool(widget, 'one_checked'),
  };
}
