import type { Box } from '../../../model/geometry/box.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { fillColor, mainNumber } from '../device/main-style.ts';
import { shareOnLeft, type ShownText, shownTexts, widestLine } from '../device/shown-texts.ts';
import type { TextContext } from '../device/text-context.ts';

/** Where something can be seen of a widget: the box of a bare label is often larger than its text. */
export function visibleBox(widget: WidgetNode, context: TextContext): Box {
  const isBare = widget.type === 'lv_label' && !fillColor(widget);
  const texts = isBare ? shownTexts(widget, context) : [];
  if (texts.length === 0) return widget;
  const { x, y, w, h } = widget;
  const widths = texts.map((text) => widestLine(widget, text));
  const padding = mainNumber(widget, 'pad_left') + mainNumber(widget, 'pad_right');
  const textWidth = Math.min(w, Math.max(...widths) + padding);
  const textHeight = textWidth < w ? Math.min(h, Math.max(...texts.map(heightUnwrapped))) : h;
  return { x: x + shareOnLeft(widget) * (w - textWidth), y, w: textWidth, h: textHeight };
}

/** Of the letters: the room that is kept for a line is higher in most fonts. */
const heightUnwrapped = ({ text, font: { size } }: ShownText) =>
  1.2 * size * text.split('\n').length;
