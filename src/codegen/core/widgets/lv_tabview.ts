import { pageIdentifiers } from '../../../model/object-ids/page-identifiers.ts';
import { tabPagesOf } from '../../../model/widgets/lv_tabview.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCText } from '../c/c-text.ts';
import { toSize } from './whole-numbers.ts';

export function tabviewContext(widget: WidgetNode, { target }: BuildContext) {
  const { dir, tab_size: tabSize, scrollbar_mode: scrollbarMode } = propsOf(widget, 'lv_tabview');
  const pages = tabPagesOf(widget);
  const identifiers = pageIdentifiers(pages.map(({ name }) => name));
  return {
    dir: target.lv(`LV_DIR_${dir}`),
    tabSize: toSize(tabSize),
    scrollbarMode: target.lv(`LV_SCROLLBAR_MODE_${scrollbarMode}`),
    pages: pages.map(({ name, content = '' }, index) => ({
      tabVarName: `${widget.varName}_${identifiers[index]}`,
      name: escapeCText(name),
      content: content.trim() && escapeCText(content),
    })),
  };
}
