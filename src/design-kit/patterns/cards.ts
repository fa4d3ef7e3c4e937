/*
 * Draws rounded cards that each show one thing large, and a small pill for a single word. The
 * cards for readings and for progress share their default box and their top line, which addCaption
 * divides between icon, title and corner text. The clock card and the badge take their size from
 * their texts, and the function that computes the default size also serves as the check in build.
 * Heights are checked before the root panel is created, and children are placed relative to that
 * panel.
 */
import { z } from 'zod';
import type { Box } from '../../model/geometry/box.ts';
import { preferredReadableColor, statusColor } from '../color.ts';
import { type DesignIcon, designIcons } from '../icons.ts';
import { type DesignContext, exactCenterOffset, floorToGrid } from '../metrics.ts';
import { measureText } from '../text/text-size.ts';
import { iconParam, statusParam } from './params.ts';
import { definePattern, PatternError, requireRoom } from './pattern.ts';
import {
  badgeSize,
  iconLeftOut,
  isReadable,
  type PatternBuilder,
  shareOfRight,
  type WidgetRef,
} from './pattern-builder.ts';

// One value each, to be read from a distance.

export const dataCard = definePattern({
  id: 'data_card',
  title: 'Data card',
  description:
    'Rounded card for one reading: a small caption with an optional icon, the unit at the top right and the value in large letters, with an arrow when it rises or falls. For sensor values, counters and states. Two fit side by side at the default size, 2 rowHeight high (theme_apply returned it): place the second at x = x + w + gap of the first.',
  params: z.strictObject({
    title: z.string().min(1).max(30).describe('What the value tells, e.g. "Humidity".'),
    value: z.string().min(1).max(12).describe('The value as it is shown, e.g. "23.5".'),
    unit: z.string().max(10).optional().describe('Unit at the top right, e.g. "°C".'),
    status: z
      .enum(['normal', 'success', 'warning', 'danger'])
      .optional()
      .describe('Colour of the value (default normal); the others are for what needs attention.'),
    icon: iconParam('Small icon before the caption, in the accent colour.').optional(),
    trend: z.enum(['up', 'down']).optional().describe('Arrow after the value.'),
  }),
  defaultBox: halfWidthBox,
  // The caption hangs from the top margin and the value stands on the bottom margin, so extra
  // height opens up between them.
  build(ctx, { title, value, unit, status = 'normal', icon, trend }, box, part) {
    const { colors, radius } = ctx.theme;
    const { margin, gap } = ctx.metrics;
    const text = part.measure(value, 'Title');
    // The least height has both lines directly under each other, with no gap counted between them.
    const needed = margin + part.measure(title, 'Caption').h + text.h + margin;
    requireRoom(box, 'h', needed, `A data card ${box.h}px high is too low.`);
    const parent = part.panel('root', box, colors.surface, { radius: radius.radius_lg });
    const corner = unit ? { alias: 'unit', text: unit, isUnit: true } : undefined;
    addCaption(part, ctx, { parent, width: box.w, title, icon, color: colors.primary, corner });

    // "normal" is no colour of the theme; the other states are used as keys of it.
    const color = status === 'normal' ? colors.text : colors[status];
    // Shared by value and arrow, so that both stand in the same line. In a card 88 px high a 30 px
    // line gives 88 - 12 - 30 = 46, moved up to 44 by the grid.
    const line = { y: floorToGrid(box.h - margin - text.h), middleOf: text.h };
    const arrow = trend && designIcons[trend];
    const room = box.w - 2 * margin;
    // The arrow's width and a gap are reserved first, so a long value cannot push it out of the
    // card.
    const beforeArrow = arrow ? room - part.measure(arrow, 'Title').w - gap : room;
    // With an arrow the label is only as wide as the value asks for, to keep the arrow close
    // behind it. In a 224 px card with a 20 px arrow it gets at most 200 - 20 - 8 = 172 px, and
    // the arrow then ends at 212, on the margin. Without an arrow the label takes the whole line.
    const w = arrow ? Math.min(part.widthToGrow(value, 'Title'), beforeArrow) : room;
    part.label('value', value, { x: margin, ...line }, 'Title', color, { parent, w });
    if (arrow) {
      // In the normal state the arrow is quieter than the value; in any other state both share the
      // colour.
      const arrowColor = status === 'normal' ? colors.textMuted : color;
      const at = { x: margin + w + gap, ...line };
      part.label('trend', arrow, at, 'Title', arrowColor, { parent });
    }
  },
});

export const progressCard = definePattern({
  id: 'progress_card',
  title: 'Progress card',
  description:
    'Rounded card for a share of a whole: a caption with an optional icon, a detail at the right, the percentage in large letters and a bar under it. For battery and tank levels, prints, updates and signal strength. Two fit side by side at the default size, 2 rowHeight high (theme_apply returned it).',
  params: z.strictObject({
    title: z.string().min(1).max(30).describe('What the percentage tells, e.g. "Battery".'),
    value: z.number().min(0).max(100).describe('Progress in percent, 0 to 100.'),
    status: statusParam(
      'Colour of the bar (default info, the accent colour); warning or danger for a low battery or an overload.',
    ).optional(),
    icon: iconParam('Small icon before the caption, in the colour of the bar.').optional(),
    detail: z.string().max(14).optional().describe('Small text at the top right, e.g. "2 h left".'),
  }),
  defaultBox: halfWidthBox,
  // Builds from both ends: the caption from the top, the bar from the bottom, and the number in
  // the middle of what remains.
  build(ctx, { title, value, status = 'info', icon, detail }, box, part) {
    const { colors, radius } = ctx.theme;
    const { margin } = ctx.metrics;
    const captionEnd = margin + part.measure(title, 'Caption').h;
    const numberHeight = part.measure('0', 'Title').h;
    const needed = captionEnd + numberHeight + barHeight + margin;
    requireRoom(box, 'h', needed, `A progress card ${box.h}px high is too low.`);
    const parent = part.panel('root', box, colors.surface, { radius: radius.radius_lg });
    const color = statusColor(ctx.theme, status);
    const corner = detail ? { alias: 'detail', text: detail } : undefined;
    addCaption(part, ctx, { parent, width: box.w, title, icon, color, corner });

    // Rounded once for text and bar, so that both show the same number: 49.6 becomes 50 in each.
    const percent = Math.round(value);
    const w = box.w - 2 * margin;
    const barTop = box.h - margin - barHeight;
    // The height check above guarantees that the space halved here is not negative. With a 16 px
    // caption and a 30 px number in a card of 88 px, captionEnd is 28 and barTop 68: 28 + 10 / 2 =
    // 33, which the grid makes 32.
    const y = floorToGrid(captionEnd + (barTop - captionEnd - numberHeight) / 2);
    const at = { x: margin, y, middleOf: numberHeight };
    part.label('value', `${percent}%`, at, 'Title', colors.text, { parent, w });
    const place = { x: margin, y: barTop, w, h: barHeight };
    const bar = part.widget('bar', 'lv_bar', place, { parent, properties: { value: percent } });
    part.style(bar, { bg_color: colors.surfaceAlt, bg_opa: 255 });
    // Colours the filled part; the style before it colours the track behind.
    part.style(bar, { bg_color: color }, 'indicator');
  },
});

const barHeight = 8;

/**
 * Has to stay a function declaration: the patterns above read it while the module loads, when a
 * const down here would not be set yet. At 480 px the width is (480 - 24 - 8) / 2 = 224, and a
 * second card at 12 + 224 + 8 = 244 ends on the right margin at 468. At 320 px the 150 is cut to
 * 148, so the pair ends 4 px before the margin.
 */
function halfWidthBox({ width, metrics: { margin, gap, rowHeight } }: DesignContext): Box {
  const w = floorToGrid((width - 2 * margin - gap) / 2);
  return { x: margin, y: rowHeight + margin, w, h: 2 * rowHeight };
}

/**
 * What addCaption needs from a card. `width` is that of the whole card; the margins are taken off
 * inside.
 */
interface CaptionLine {
  readonly parent: WidgetRef;
  readonly width: number;
  readonly title: string;
  readonly icon: DesignIcon | undefined;
  /** The colour of the icon, where it can be read. */
  readonly color: string;
  readonly corner: CornerText | undefined;
}

/**
 * The alias differs by card, as the label keeps it: "unit" or "detail".
 */
interface CornerText {
  readonly alias: string;
  readonly text: string;
  /** A unit stays as it is, and leaves the rest of the line to the title. */
  readonly isUnit?: boolean;
}

/** The small title at the top of a card, and what stands in the other corner. */
function addCaption(
  part: PatternBuilder,
  ctx: DesignContext,
  { parent, width, title, icon, color, corner }: CaptionLine,
): void {
  const { theme, metrics } = ctx;
  const { margin } = metrics;
  const { surface, textMuted } = theme.colors;
  // The right end of the room for the title. The corner text is placed first because it moves this
  // limit.
  let end = width - margin;
  if (corner) {
    const { alias, text, isUnit } = corner;
    const measured = part.measure(text, 'Caption').w;
    const captionWidth = part.measure(title, 'Caption').w;
    // The room to share leaves out both edges and one margin between the two texts: 224 - 3 * 12 =
    // 188 px. A detail gets a share that depends on both text widths, while a unit gets its
    // measured width.
    const w = isUnit ? measured : shareOfRight(end - 2 * margin, captionWidth, measured);
    // Rounding down moves the text left, never over the margin. A unit 21 px wide gives 212 - 21 =
    // 191, so 188, and the title has to end at 176.
    const at = { x: floorToGrid(end - w), y: margin };
    part.label(alias, text, at, 'Caption', textMuted, { parent, w, align: 'RIGHT' });
    end = at.x - margin;
  }
  let x = margin;
  if (icon) {
    const afterIcon = x + part.measure(designIcons[icon], 'Caption').w + 4;
    // The title goes before the icon: when too little room would remain for it, the icon is
    // dropped with a note and the title starts at the margin. An icon 14 px wide moves the title
    // to 12 + 14 + 4 = 30.
    if (isReadable(ctx, title, 'Caption', end - afterIcon)) {
      const iconColor = preferredReadableColor(theme, color, surface);
      const at = { x, y: margin };
      part.label('icon', designIcons[icon], at, 'Caption', iconColor, { parent });
      x = afterIcon;
    } else {
      part.note(iconLeftOut);
    }
  }
  part.label('caption', title, { x, y: margin }, 'Caption', textMuted, { parent, w: end - x });
}

interface ClockTexts {
  readonly time: string;
  readonly date?: string | undefined;
  readonly caption?: string | undefined;
}

export const clockCard = definePattern({
  id: 'clock_card',
  title: 'Clock card',
  description:
    'Wide rounded card with the time in the largest letters, optionally in a status or the accent colour, a date line under it and a small caption above. For home and standby screens, alarms and world clocks. It is a picture of the time: the firmware updates the text of its label "time".',
  params: z.strictObject({
    time: z.string().min(1).max(8).describe('The time as it is shown, e.g. "12:34".'),
    date: z.string().max(24).optional().describe('Line under the time, e.g. "Mon, 14 June".'),
    caption: z.string().max(20).optional().describe('Small line above: a city, the next alarm.'),
    accent: statusParam(
      'Colour of the time; info is the accent colour (default: the text colour).',
    ).optional(),
  }),
  // The height depends on which lines are given, so the default box needs the parameters as well
  // as the context.
  defaultBox: (ctx, params) => {
    const { margin, rowHeight } = ctx.metrics;
    const h = clockCardHeight(ctx, params);
    return { x: margin, y: rowHeight + margin, w: ctx.width - 2 * margin, h };
  },
  build(ctx, { time, date, caption, accent }, box, part) {
    const { theme, metrics } = ctx;
    const { colors, radius } = theme;
    const { margin, gap } = metrics;
    // The same sum as for the default box, so it is a box with its own height that can fail here.
    const needed = clockCardHeight(ctx, { time, date, caption });
    const complaint = `A clock card with this content needs ${needed}px but the box is ${box.h}px high.`;
    requireRoom(box, 'h', needed, complaint);
    const size = part.measure(time, 'Display');
    const room = box.w - 2 * margin;
    // A time that is too wide is refused. Date and caption are not measured for width: they just
    // get the room.
    if (size.w > room) {
      throw new PatternError(
        `The time "${time}" is too wide for a card of ${box.w}px.`,
        'Give a wider w or a shorter time text.',
      );
    }
    const parent = part.panel('root', box, colors.surface, { radius: radius.radius_lg });
    // The top of the next line. A caption moves it down by its drawn height and a gap; without one
    // the time starts at the margin.
    let y = margin;
    if (caption) {
      const look = { parent, w: room };
      const at = { x: margin, y };
      y += gap + part.label('caption', caption, at, 'Caption', colors.textMuted, look).h;
    }
    const color = accent
      ? preferredReadableColor(theme, statusColor(theme, accent), colors.surface, 3)
      : colors.text;
    const centered = { parent, w: room, align: 'CENTER' } as const;
    // `middleOf` is the measured height of the time itself, so the strip it is centred in ends
    // where the date line begins to count.
    const timeAt = { x: margin, y, middleOf: size.h };
    part.label('time', time, timeAt, 'Display', color, centered);
    if (date) {
      const at = { x: margin, y: y + size.h + gap };
      part.label('date', date, at, 'Body', colors.textMuted, centered);
    }
  },
});

/**
 * Has to add up the same lines and gaps that build stacks, so a change to one belongs in the
 * other. With margin 12, gap 8 and lines of 16, 58 and 20 px it is 12 + 24 + 58 + 28 + 12 = 134.
 * An empty date or caption counts as none, as in build.
 */
export function clockCardHeight(ctx: DesignContext, { time, date, caption }: ClockTexts): number {
  const { margin, gap } = ctx.metrics;
  const captionLine = caption ? measureText(ctx, caption, 'Caption').h + gap : 0;
  const dateLine = date ? measureText(ctx, date, 'Body').h + gap : 0;
  return margin + captionLine + measureText(ctx, time, 'Display').h + dateLine + margin;
}

export const badge = definePattern({
  id: 'badge',
  title: 'Badge / tag',
  description:
    'Small pill with one short word (FLAC, AUTO, ECO, NEW, ALARM): coloured letters on a quiet fill, or filled with the colour. Its size follows from the text; the result box tells it. Put it next to a title or a value, or into the corner of a card.',
  params: z.strictObject({
    text: z.string().min(1).max(12).describe('The word, best in capitals.'),
    tone: z
      .enum(['accent', 'success', 'warning', 'danger'])
      .optional()
      .describe('Colour (default accent).'),
    solid: z
      .boolean()
      .optional()
      .describe('Filled with the colour, for what must be seen (default false).'),
  }),
  defaultBox: (ctx, { text }) => {
    const { margin, rowHeight } = ctx.metrics;
    return { x: margin, y: rowHeight + margin, ...badgeSize(ctx, text) };
  },
  build(ctx, { text, tone = 'accent', solid = false }, box, part) {
    const { theme } = ctx;
    const { colors } = theme;
    const needed = badgeSize(ctx, text);
    // The default box has just this size, but a given w or h may be smaller. Either side alone is
    // enough to refuse it.
    if (box.w < needed.w || box.h < needed.h) {
      const size = `${needed.w}x${needed.h}`;
      throw new PatternError(
        `The badge needs ${size}px.`,
        `Give a box of at least ${size}, or omit w / h.`,
      );
    }
    const accent = tone === 'accent' ? colors.primary : colors[tone];
    const fill = solid ? accent : colors.surfaceAlt;
    // Half the height as radius makes the ends round; an odd height is rounded down.
    const parent = part.panel('root', box, fill, { radius: Math.floor(box.h / 2) });
    // Filled, the letters start from onPrimary for every tone, and otherwise from the tone itself.
    // Both are checked against the fill they stand on.
    const color = preferredReadableColor(theme, solid ? colors.onPrimary : accent, fill);
    const { w } = part.measure(text, 'Caption');
    // To the pixel, as a small pill shows a shift: a 29 px word in a 44 px box starts at 7, where
    // the grid would give 8.
    const at = { x: exactCenterOffset(box.w, w), middleOf: box.h };
    part.label('text', text, at, 'Caption', color, { parent, w, align: 'CENTER' });
  },
});
