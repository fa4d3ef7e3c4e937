import { buttonRowsOrDefault } from '../../../model/widgets/button-rows.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { cellRows } from '../../../model/widgets/table-grid.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { toCStringLiteral } from '../c/c-text.ts';

export function buttonMatrixContext(widget: WidgetNode, { target }: BuildContext) {
  const { map, one_checked: oneChecked } = propsOf(widget, 'lv_btnmatrix');
  const texts = buttonRowsOrDefault(cellRows(widget.btnMatrixMap, map));
  const rows = texts.map((row) => row.map(toCStringLiteral));
  return {
    mapVarName: `${widget.varName}_map`,
    // A line feed in place of a button begins the next row.
    map: rows.flatMap((row, index) => (index === 0 ? row : [toCStringLiteral('\n'), ...row])),
    oneChecked,
    seeksCheckedButton: oneChecked && target.traits.seeksCheckedButton,
  };
}
