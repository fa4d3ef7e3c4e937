import { pageIdentifiers } from '../../../model/object-ids/page-identifiers.ts';
import { tileNamesOf } from '../../../model/widgets/lv_tileview.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCText } from '../c/c-text.ts';

export function tileviewContext(widget: WidgetNode, { target }: BuildContext) {
  const { dir, scrollbar_mode: scrollbarMode } = propsOf(widget, 'lv_tileview');
  const isHorizontal = dir === 'HORIZONTAL';
  const names = tileNamesOf(widget);
  const identifiers = pageIdentifiers(names);
  return {
    scrollbarMode: target.lv(`LV_SCROLLBAR_MODE_${scrollbarMode}`),
    pages: names.map((name, index) => ({
      tileVarName: `${widget.varName}_${identifiers[index]}`,
      colId: isHorizontal ? index : 0,
      rowId: isHorizontal ? 0 : index,
      dirConstant: isHorizontal ? 'LV_DIR_HOR' : 'LV_DIR_VER',
      name: escapeCText(name),
    })),
  };
}
