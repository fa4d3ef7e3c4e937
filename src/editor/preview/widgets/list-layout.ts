/*
 * Stacks the items of a list downwards from the top of the content box and works out what each row
 * needs for painting: style part, state, box and icon. `layoutList` does it in one pass with a
 * running `top`, so a row's place depends on all heights before it. The height of the list doesn't
 * limit the rows; what runs past its lower edge comes back as `hiddenHeight`. The line counts it
 * takes replace the typed ones, and `listTextWidth` gives the width for which lines of plain texts
 * can be counted.
 */
import type { Box } from '../../../model/geometry/box.ts';
import { type Insets, outsetBox } from '../../../model/geometry/insets.ts';
import { profileThemeMetrics } from '../../../model/lvgl/profiles.ts';
import { isBorderSide } from '../../../model/styles/border-sides.ts';
import { styleValue } from '../../../model/styles/style-value.ts';
import {
  isIconListItem,
  listItemImageSize,
  listItemsOrDefault,
  type NormalListItem,
} from '../../../model/widgets/list-items.ts';
import { contentBox } from '../padded-boxes.ts';
import type { WidgetLook } from '../widget-look.ts';

export interface ListRow {
  readonly item: NormalListItem;
  readonly part: 'item_btn' | 'item_text';
  readonly state: string;
  /** What is painted: some items grow over the padding of the list. */
  readonly box: Box;
  /** By how much, on each side. */
  readonly growth: Insets;
  readonly icon?: ListIcon;
}

/** An image of the project; without a URL while it is being loaded. */
export interface ListIcon {
  readonly url?: string;
  readonly width: number;
  readonly height: number;
}

export interface ListLayout {
  readonly rows: readonly ListRow[];
  /** How much of the content lies below the list. */
  readonly hiddenHeight: number;
}

/** An item has as many lines as are typed, unless its own count says otherwise. */
export function layoutList(
  look: WidgetLook,
  lineCounts: readonly (number | null)[] = [],
): ListLayout {
  const items = listItemsOrDefault(look.widget.listItems);
  const { x, y, w, h } = contentBox(look);
  const gap = rowGap(look);
  // Without an icon item this is -1, which no index equals, so every row keeps its default state.
  const stateful = items.findIndex(isIconListItem);
  let top = y;
  const rows = items.map((item, index): ListRow => {
    const part = isIconListItem(item) ? 'item_btn' : 'item_text';
    const { state: shown } = look.context;
    const isStateful = index === stateful && ['pressed', 'focused'].includes(shown);
    const state = isStateful ? shown : 'default';
    const icon = item.type === 'image' ? imageIcon(look, item) : undefined;
    const growth = look.growth(part, state);
    const pads = look.pads(part, state);
    // A missing or null count falls back to the typed lines, and an empty text still counts as
    // one.
    const lineCount = lineCounts[index] ?? item.text.split('\n').length;
    const textHeight =
      lineCount * look.font(part, state).lineHeight +
      (lineCount - 1) * look.number('text_line_space');
    const height =
      Math.max(textHeight, icon?.height ?? 0) +
      pads.top +
      pads.bottom +
      borderRoom(look, ['TOP', 'BOTTOM'], part, state);
    // The painted box may grow, but `top` moves on by the height without growth, so painted boxes
    // of neighbours can overlap.
    const box = outsetBox({ x, y: top, w, h: height }, growth);
    top += height + gap;
    return { item, part, state, box, growth, icon };
  });
  // The loop leaves a gap behind the last row, which is taken off again. Two rows of 60 with a gap
  // of 5 in a box with y 10 and h 100 end at 135, so 25 are hidden.
  return { rows, hiddenHeight: Math.max(0, top - gap - (y + h)) };
}

/** What the texts between the buttons have for a line. */
export function listTextWidth(look: WidgetLook): number {
  const { left, right } = look.pads('item_text');
  return contentBox(look).w - left - right - borderRoom(look, ['LEFT', 'RIGHT'], 'item_text');
}

function borderRoom(look: WidgetLook, names: readonly string[], part: string, state?: string) {
  const { hasRoomForUndrawnBorders: hasRoom } = profileThemeMetrics(look.context.versionId);
  const side = look.value('border_side', part, state);
  const sides = names.filter((name) => hasRoom || isBorderSide(side, name));
  return sides.length * look.number('border_width', part, state);
}

function rowGap(look: WidgetLook): number {
  const isOwn = styleValue(look.context.changes, 'main', 'default', 'pad_row') !== undefined;
  // An own `pad_row` counts even when it is 0, since it is compared with undefined.
  return look.traits.spacesListItems || isOwn ? look.number('pad_row') : 0;
}

function imageIcon(look: WidgetLook, item: NormalListItem): ListIcon | undefined {
  const image = look.image(item.imageSrc);
  // The item's own size wins over that of the image. With neither, there is no icon and the text
  // alone makes the height.
  const size = listItemImageSize(item) ?? (image && { width: image.w, height: image.h });
  return size && { ...size, url: image?.url };
}
