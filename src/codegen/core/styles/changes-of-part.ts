import type { StyleChange } from '../../../model/styles/style-change.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';

/** The styles of an object inside a widget, as that object takes them. */
export function changesOfPart(
  { styleChanges = [] }: WidgetNode,
  part: string,
  ownPart = 'main',
): StyleChange[] {
  return styleChanges
    .filter((change) => change.part === part)
    .map((change) => ({ ...change, part: ownPart }));
}
