import { subsequenceMatch } from '../../../base/search.ts';
import type { WidgetRegistry } from '../../../model/widgets/widget-catalogue.ts';
import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import { paletteNames } from '../palette-names.ts';

/** The widgets that a query finds by name or type, with all that lies in and around them. */
export function filterWidgetTree(
  tree: WidgetTree,
  query: string,
  registry: WidgetRegistry,
): WidgetTree {
  const isMatch = (text: string) => subsequenceMatch(query, text);
  // Large trees consist of few types.
  const typeMatches = new Map<string, boolean>();
  const isTypeMatch = (type: string): boolean => {
    const known = typeMatches.get(type);
    if (known !== undefined) return known;
    const displayName = registry.findByType(type)?.displayName ?? '';
    const matches = [displayName, type, ...paletteNames(type)].some(isMatch);
    typeMatches.set(type, matches);
    return matches;
  };
  const filter = (widgets: WidgetTree): WidgetTree =>
    widgets.flatMap((widget) => {
      if (isTypeMatch(widget.type) || isMatch(widget.varName)) return [widget];
      const children = filter(widget.children);
      return children.length > 0 ? [{ ...widget, children }] : [];
    });
  return query === '' ? tree : filter(tree);
}
