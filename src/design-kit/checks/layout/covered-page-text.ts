/*
 * Finds the text that a tab, tile or window page writes itself and that widgets on the page
 * overlap. The text is laid out as a box in the corner of the content area, and the siblings are
 * compared with that box in the same coordinates. Nothing is returned if no widget touches it or
 * if one hides it completely.
 */
import { placeInside } from '../../../model/geometry/box.ts';
import { tabPagesOf } from '../../../model/widgets/lv_tabview.ts';
import { tileNamesOf } from '../../../model/widgets/lv_tileview.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { ceilToGrid } from '../../metrics.ts';
import { countLines, widthInFont } from '../../text/text-size.ts';
import { ownFont } from '../device/part-measures.ts';
import type { TextContext } from '../device/text-context.ts';
import { areaFor } from './children-room.ts';
import { isOpaque } from './ground-of.ts';
import { visibleBox } from './visible-box.ts';

/** A page's own text, and the widgets on the page that it can be seen under. */
export interface CoveredPageText {
  readonly text: string;
  /** Where the next widget can begin. */
  readonly bottom: number;
  readonly covered: readonly WidgetNode[];
}

/** LVGL writes the text of a page into its corner, below all the widgets there. */
export function findCoveredPageText(
  container: WidgetNode,
  siblings: readonly WidgetNode[],
  context: TextContext,
): CoveredPageText | undefined {
  // The siblings are taken to share a page, so the first one tells which. Without siblings it is
  // page 0, and nothing can be covered.
  const text = pageText(container, siblings[0]?.parentSlot ?? 0);
  if (!text?.trim()) return undefined;
  const { w } = areaFor(container, context).content;
  const { size, fontFile } = ownFont(container, context);
  const lines = countLines(text, {
    fontSize: size,
    fontFile,
    width: w,
    lvglVersion: context.themeDisplay.versionId,
  });
  // A single line is as wide as its text, while several lines take the full width. Two lines at
  // size 20 are 1.2 * 20 * 2 = 48 high.
  const box = {
    x: 0,
    y: 0,
    w: lines > 1 ? w : widthInFont(text, size, fontFile),
    h: Math.ceil(1.2 * size * lines),
  };
  const covered = siblings.filter(
    (widget) => placeInside(visibleBox(widget, context), box) !== 'outside',
  );
  // One opaque widget has to hold the whole text box; several that hide it only together don't
  // count.
  const isHidden = covered.some(
    (widget) => isOpaque(widget) && placeInside(box, widget) === 'inside',
  );
  if (isHidden || covered.length === 0) return undefined;
  return { text, bottom: ceilToGrid(box.h), covered };
}

function pageText(container: WidgetNode, slot: number): string | undefined {
  switch (container.type) {
    case 'lv_tabview':
      return tabPagesOf(container)[slot]?.content;
    case 'lv_tileview':
      return tileNamesOf(container)[slot];
    case 'lv_win':
      return propsOf(container, 'lv_win').content;
    default:
      return undefined;
  }
}
