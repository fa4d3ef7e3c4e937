import type { WidgetNode, WidgetTree } from '../../model/widgets/widget-node.ts';
import { isHidden, isInLayout } from './layout-widgets.ts';

/** A widget with its place on the screen. */
export interface PlacedEntry {
  readonly widget: WidgetNode;
  /** Absent at the top level. */
  readonly parent?: PlacedEntry;
  readonly x: number;
  readonly y: number;
  /** The widget and all that it lies in are shown. */
  readonly visible: boolean;
  /** The widget lies over its siblings on purpose. */
  readonly exempt: boolean;
}

/** Parents before children. */
export function flattenWidgets(tree: WidgetTree, parent?: PlacedEntry): readonly PlacedEntry[] {
  return tree.flatMap((widget) => {
    const entry: PlacedEntry = {
      widget,
      parent,
      x: (parent?.x ?? 0) + widget.x,
      y: (parent?.y ?? 0) + widget.y,
      visible: !isHidden(widget) && (parent?.visible ?? true),
      exempt: !isInLayout(widget),
    };
    return [entry, ...flattenWidgets(widget.children, entry)];
  });
}

const longestText = 40;

/** A widget's text on one line, cut when it is long. */
export function displayText({ properties: { text } }: WidgetNode): string | undefined {
  if (typeof text !== 'string' || text === '') return undefined;
  const line = text.replace(/\s+/g, ' ').trim();
  return line.length > longestText ? `${line.slice(0, longestText)}…` : line;
}
