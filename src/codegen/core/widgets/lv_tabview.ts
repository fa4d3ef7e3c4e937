import { pageIdentifiers } from '../../../model/object-ids/page-identifiers.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCText } from '../c/c-text.ts';
import { enumConstant } from '../c/enum-constant.ts';
import { propNumber } from './widget-props.ts';

export function tabviewContext(widget: WidgetNode, build: BuildContext) {
  const pages = tabPagesOf(widget);
  const identifiers = pageIdentifiers(pages.map(({ name }) => name));
  return {
    dir: enumConstant('tabBarSide', widget.properties.dir, build),
    tabSize: propNumber(widget, 'tab_size') ?? 50,
    scrollbarMode: enumConstant('scrollbarMode', widget.properties.scrollbar_mode, build),
    pages: pages.map(({ name, content = '' }, index) => ({
      tabVarName: `${widget.varName}_${identifiers[index]}`,
      name: escapeCText(name),
      content: content.trim() && escapeCText(content),
    })),
  };
}

/** The tabs that are made: those with a name. */
export function tabPagesOf({ tabPages = [] }: WidgetNode) {
  // Opening a project doesn't look into its lists: a page may lack its name.
  return tabPages.filter(({ name = '' }) => name.trim());
}
