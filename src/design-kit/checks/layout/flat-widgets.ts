import type { Point } from '../../../model/geometry/box.ts';
import { isInActiveSlot } from '../../../model/geometry/paged-containers.ts';
import type { WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';
import { contextIn, type TextContext } from '../device/text-context.ts';
import { areaFor } from './children-room.ts';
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
  /** Neither the widget nor what it lies in is on a page that has to be opened first. */
  readonly isOnOpenPage: boolean;
  /** The widget lies over its siblings on purpose. */
  readonly exempt: boolean;
}

/** Parents before children. */
export function flattenWidgets(
  tree: WidgetTree,
  context: TextContext,
  parent?: PlacedEntry,
): readonly PlacedEntry[] {
  if (tree.length === 0) return [];
  const { x, y } = parent ? contentOrigin(parent, context) : { x: 0, y: 0 };
  return tree.flatMap((widget) => {
    const entry: PlacedEntry = {
      widget,
      parent,
      x: x + widget.x,
      y: y + widget.y,
      visible: !isHidden(widget) && (parent?.visible ?? true),
      isOnOpenPage: !parent || (parent.isOnOpenPage && isInActiveSlot(parent.widget, widget, {})),
      exempt: !isInLayout(widget),
    };
    return [entry, ...flattenWidgets(widget.children, context, entry)];
  });
}

function contentOrigin({ widget, x, y }: PlacedEntry, context: TextContext): Point {
  const { content } = areaFor(widget, context);
  return { x: x + content.x, y: y + content.y };
}

/** The context for what lies in an entry, or on the screen itself. */
export function contextBelow<Context extends TextContext>(
  entry: PlacedEntry | undefined,
  context: Context,
): Context {
  return entry ? contextIn(entry.widget, contextBelow(entry.parent, context)) : context;
}

const longestText = 40;

/** A widget's text on one line, cut when it is long. */
export function displayText({ properties: { text } }: WidgetNode): string | undefined {
  if (typeof text !== 'string' || text === '') return undefined;
  const line = text.replace(/\s+/g, ' ').trim();
  return line.length > longestText ? `${line.slice(0, longestText)}…` : line;
}
