import { mapActionFonts, rewriteFontRefs } from '../../model/resources/font-refs.ts';
import { toTypographyRef } from '../../model/typographies/typography-ref.ts';
import { mapWidgetTree } from '../../model/widgets/widget-tree.ts';
import type { Rewriting } from './rewriting.ts';

/** Lets everything that is set in one typography be set in another. */
export function renameTypographyRefs(oldId: string, newId: string): Rewriting {
  const oldRef = toTypographyRef(oldId);
  const newRef = toTypographyRef(newId);
  const rename = (ref: string) => (ref === oldRef ? newRef : undefined);
  return {
    action: mapActionFonts(rename),
    widgets: (tree) => mapWidgetTree(tree, (widget) => rewriteFontRefs(widget, rename)),
  };
}
