/*
 * Defines two parts that show a value between min and max: a round dial on lv_arc and a ruler made
 * of small panels. Their schemas leave omitted options undefined, and build fills in the defaults.
 * Each build first measures its texts and throws a PatternError for what can't be drawn, and only
 * then records widgets, root first and the rest as its children, placed relative to it. The small
 * refuse functions at the end serve these checks and rely on the range being tested before the
 * value.
 */
import { z } from 'zod';
import { profileIdOf } from '../../model/lvgl/versions.ts';
import { statusColor } from '../color.ts';
import {
  centerOffset,
  type DesignContext,
  exactCenterOffset,
  floorToGrid,
  type TypographyRole,
} from '../metrics.ts';
import { measureText } from '../text/text-size.ts';
import { statusParam } from './params.ts';
import { definePattern, PatternError, requireRoom } from './pattern.ts';

// A value on its scale.

/** A number as an instrument shows it, with one decimal place at most. */
function formatReading(value: number): string {
  // 21.46 becomes 214.6, then 215, then "21.5"; a whole number such as 70 stays "70". A tiny
  // negative such as -0.04 gives "0", since String drops the sign of -0.
  return String(Math.round(value * 10) / 10);
}

export const gauge = definePattern({
  id: 'gauge',
  title: 'Gauge (dial)',
  description:
    'Round dial: a 270° track, filled up to the reading, with the number in large letters in the middle, the unit under it, min and max under the two ends and an optional caption at the bottom. Works on every LVGL version. It is square: give equal w and h, or take the default, the left part of the screen under the title bar. It shows a reading, so it hardly follows a finger.',
  params: z.strictObject({
    value: z.number().describe('The reading, between min and max.'),
    min: z.int().optional().describe('Start of the scale (default 0).'),
    max: z.int().optional().describe('End of the scale (default 100).'),
    unit: z.string().max(8).optional().describe('Unit under the number, e.g. "km/h".'),
    title: z.string().max(20).optional().describe('Caption at the bottom of the dial.'),
    status: statusParam('Colour of the filled arc (default info, the accent colour).').optional(),
  }),
  defaultBox: ({ width, height, metrics: { margin, rowHeight } }) => {
    const y = rowHeight + margin;
    // The outer subtraction keeps a margin free below and to the right. On 320x240 with rows of 40
    // and margins of 8, y is 48 and the side is min(192, 312) - 8 = 184.
    const side = floorToGrid(Math.min(height - y, width - margin) - margin);
    return { x: margin, y, w: side, h: side };
  },
  build(ctx, { value, min = 0, max = 100, unit, title, status = 'info' }, box, part) {
    const { theme } = ctx;
    const { colors } = theme;
    // This goes first: with min above max no value could pass the next check, and the message
    // would blame the value.
    refuseEmptyRange(min, max);
    refuseOutside(value, min, max, 'Change min / max or the value.');
    refuseLongRange(ctx, min, max);
    // A box that isn't square is accepted: the dial takes the shorter side, centred across the box
    // and at its top.
    const side = floorToGrid(Math.min(box.w, box.h));
    const arcWidth = Math.max(8, floorToGrid(side / 12));
    const text = formatReading(value);
    const number = part.measure(text, 'Display');
    // Nine tenths of the width inside the track. A side of 192 has an arc of 16, so 192 - 32 - 8 =
    // 152 leaves 136.
    const room = floorToGrid(0.9 * (side - 2 * arcWidth - 8));
    if (number.w > room) {
      throw new PatternError(
        `The number "${text}" is too wide for a dial of ${side}px.`,
        'Give a larger w / h or a shorter value.',
      );
    }
    const unitHeight = unit ? part.measure(unit, 'Caption').h : 0;
    // The number and the unit stand in the middle, above the line with the title.
    const needed = number.h + unitHeight + 2 * part.measure('0', 'Caption').h;
    // Two caption lines are counted though only the bottom one is used, because the centred block
    // leaves equal space above and below. With a number of 40, a unit of 16 and captions of 16,
    // the least side is 88: the block then ends at 72, just where the caption line starts.
    if (needed > side) {
      throw new PatternError(
        `A dial of ${side}px is too small for its texts.`,
        `Give w and h of at least ${needed}.`,
      );
    }

    const parent = part.group('root', box);
    const left = centerOffset(box.w, side);
    const dial = { x: left, y: 0, w: side, h: side };
    // At this speed LVGL's arc stays behind the finger that drags it.
    const properties = { min, max, value: Math.round(value), change_rate: 0 };
    // The arc gets a whole number while the label keeps its decimal: 21.46 fills to 21 and reads
    // "21.5". As min and max are whole, rounding can't leave the scale.
    const arc = part.widget('arc', 'lv_arc', dial, { parent, properties });
    part.style(arc, { arc_width: arcWidth, arc_color: colors.surfaceAlt });
    const filled = statusColor(theme, status);
    part.style(arc, { arc_width: arcWidth, arc_color: filled }, 'indicator');
    // The knob is made transparent, so that only track and filling are seen.
    part.style(arc, { bg_opa: 0 }, 'knob');

    const centered = { parent, align: 'CENTER' } as const;
    const middle = (width: number) => left + exactCenterOffset(side, width);
    // The labels get the full room, not the width of today's text, so a longer reading set later
    // is still centred.
    const inDial = { ...centered, w: room };
    const y = floorToGrid((side - number.h - unitHeight) / 2);
    const numberAt = { x: middle(room), y, middleOf: number.h };
    part.label('value', text, numberAt, 'Display', colors.text, inDial);
    if (unit) {
      const at = { x: middle(room), y: y + number.h };
      part.label('unit', unit, at, 'Caption', colors.textMuted, inDial);
    }
    // The present value fits, but the ends of the scale may be wider: "5" can pass where "100"
    // would not. That is worth a note, not a refusal.
    for (const end of [min, max].map(formatReading)) {
      if (part.measure(end, 'Display').w <= room) continue;
      part.note(`The dial is too small to show ${end} in its middle. Give a larger w / h.`);
    }

    // Under the two ends of the arc, which stand at 45 degrees.
    const center = left + side / 2;
    // Distance across from the centre to the middle of the stroke at 45 degrees: for a side of 192
    // and an arc of 16, (96 - 8) * 0.707 is about 62.
    const reach = (side / 2 - arcWidth / 2) * Math.SQRT1_2;
    const captionTop = side - part.measure('0', 'Caption').h;
    const ends = [
      { alias: 'min', text: formatReading(min), end: center - reach },
      { alias: 'max', text: formatReading(max), end: center + reach },
    ].map(({ alias, text, end }) => {
      const { w } = part.measure(text, 'Caption');
      // Centred under the end of the arc, then kept inside the box: a text 40 wide under an end at
      // 17 would start at -3 and is moved to 0.
      const x = Math.max(0, Math.min(box.w - w, floorToGrid(end - w / 2)));
      return { alias, text, x, w };
    });
    const titleWidth = title ? Math.min(part.measure(title, 'Caption').w, side) : 0;
    const titlePlaces = title ? [{ x: middle(titleWidth), w: titleWidth }] : [];
    // The title has priority. If the texts would crowd each other, both min and max are left out,
    // never just one.
    const showsEnds = areApart([...titlePlaces, ...ends]);
    if (showsEnds) {
      for (const { alias, text, x } of ends) {
        part.label(alias, text, { x, y: captionTop }, 'Caption', colors.textMuted, centered);
      }
    }
    if (title) {
      // For each end text, the distance from the centre to its nearer edge, less a gap of 4; the
      // larger difference is the one on the text's own side. The smaller result is doubled to keep
      // the title centred: 48 and 44 give a width of 88.
      const toEnds = ends.map(({ x, w }) => Math.max(center - x - w, x - center) - 4);
      const w = showsEnds ? 2 * Math.min(...toEnds) : side;
      const at = { x: middle(w), y: captionTop };
      part.label('title', title, at, 'Caption', colors.textMuted, { ...centered, w });
    }
    part.note(
      'The dial is an lv_arc with change_rate 0, so that it hardly follows a finger. Set 720 for a dial that sets a value.',
    );
  },
});

/** Whether there are at least 4 px between all texts of a line. */
function areApart(texts: readonly { readonly x: number; readonly w: number }[]): boolean {
  // The last text is compared with Infinity and so passes. A text at 0 that is 40 wide allows the
  // next one at 44, but not at 43.
  const ordered = texts.toSorted((a, b) => a.x - b.x);
  return ordered.every(({ x, w }, i) => x + w + 4 <= (ordered[i + 1]?.x ?? Infinity));
}

export const scaleRuler = definePattern({
  id: 'scale_ruler',
  title: 'Scale ruler',
  description:
    'Horizontal ruler for a setpoint, volume, zoom or level: an optional caption, the value in the largest letters and a row of ticks, long ones with numbers and short ones between, in the accent colour up to the value. Built from thin blocks, so it works on every LVGL version; at most 41 ticks. It is a picture: the firmware updates value and highlight.',
  params: z.strictObject({
    value: z.number().describe('The selected position, between min and max.'),
    min: z.int().optional().describe('Start of the scale (default 0).'),
    max: z.int().optional().describe('End of the scale (default 100).'),
    major: z
      .int()
      .positive()
      .optional()
      .describe('Distance of the numbered ticks (default 20); max - min is a multiple of it.'),
    between: z
      .int()
      .min(0)
      .max(4)
      .optional()
      .describe('Short ticks between two long ones, 0 to 4 (default 1).'),
    unit: z.string().max(8).optional().describe('Unit after the value, e.g. "°C".'),
    caption: z.string().min(1).max(24).optional().describe('Small line above the value.'),
  }),
  defaultBox: (ctx, { caption }) => {
    const { margin, rowHeight } = ctx.metrics;
    // The same function sets the minimum in build, so the default height is accepted there.
    const h = scaleRulerHeight(ctx, caption !== undefined);
    return { x: margin, y: rowHeight + margin, w: ctx.width - 2 * margin, h };
  },
  build(ctx, params, box, part) {
    const { value, min = 0, max = 100, major = 20, between = 1, unit, caption } = params;
    const { colors, radius } = ctx.theme;
    const { margin, gap, touch } = ctx.metrics;
    refuseEmptyRange(min, max);
    // Without this the last long tick would miss max, and the tick count would not be whole.
    if ((max - min) % major !== 0) {
      throw new PatternError(
        `(max - min) = ${max - min} is not a multiple of major = ${major}.`,
        'Pick a major step that divides the range.',
      );
    }
    refuseOutside(value, min, max);
    const longTicks = (max - min) / major + 1;
    // The scale 0..100 with major 20 has 6 long ticks; one short tick in each of the 5 gaps makes
    // 11.
    const ticks = (longTicks - 1) * (between + 1) + 1;
    if (ticks > maxTicks) {
      throw new PatternError(
        `${ticks} ticks are too many (at most ${maxTicks}).`,
        'Use a larger major step or fewer short ticks between.',
      );
    }
    const needed = scaleRulerHeight(ctx, caption !== undefined);
    const complaint = `A ruler needs ${needed}px of height but the box is ${box.h}px high.`;
    requireRoom(box, 'h', needed, complaint);
    // Distance between the left edges of the first and the last tick, hence the width of one tick
    // taken off.
    const room = box.w - 2 * margin - tickWidth;
    const numbers = Array.from({ length: longTicks }, (_, i) => String(min + i * major));
    const widest = Math.max(...numbers.map((number) => part.measure(number, 'Caption').w));
    // The outer numbers stay in the box, and so come nearer to their neighbours.
    const numberRoom = widest + 4 + Math.max(0, widest / 2 - margin);
    // The checks above guarantee at least two long ticks, so this never divides by zero.
    const widestStep = room / (ticks - 1);
    if (widestStep * (between + 1) < numberRoom) {
      throw new PatternError(
        `The labels (${widest}px wide) do not fit ${longTicks} long ticks on ${box.w}px.`,
        'Use a larger major step.',
      );
    }

    const parent = part.panel('root', box, colors.surface, { radius: radius.radius_lg });
    const addCentered = (
      alias: string,
      text: string,
      y: number,
      role: TypographyRole,
      color: string,
    ) => {
      const at = { x: margin, y, middleOf: part.measure(text, role).h };
      const w = box.w - 2 * margin;
      return part.label(alias, text, at, role, color, { parent, w, align: 'CENTER' }).h;
    };
    // From here y runs down the panel. These steps must add up to what scaleRulerHeight counts, so
    // change spacing in both places.
    let y = margin;
    if (caption) y += 4 + addCentered('caption', caption, y, 'Caption', colors.textMuted);
    const reading = unit ? `${formatReading(value)} ${unit}` : formatReading(value);
    y += gap + addCentered('value', reading, y, 'Display', colors.text);

    // On the grid all gaps are alike. Ticks or numbers that would touch there get all the room.
    const gridStep = floorToGrid(widestStep);
    const hasRoom = gridStep > tickWidth && gridStep * (between + 1) >= numberRoom;
    const step = hasRoom ? gridStep : widestStep;
    // Splits what the grid step leaves over: with a room of 248 and 11 ticks, 24.8 becomes 24, and
    // 4 of the spare 8 px go to the left.
    const left = margin + (room - step * (ticks - 1)) / 2;
    const longHeight = floorToGrid(0.6 * touch);
    // Index of the last highlighted tick. On 0..100 with 11 ticks, 74 gives 7 and 75 gives 8; at
    // min the first tick is still lit.
    const lit = Math.round(((value - min) / (max - min)) * (ticks - 1));
    for (let tick = 0; tick < ticks; tick++) {
      // Short ticks give a fractional index, such as 1 / 2, and so undefined; that is what tells
      // them from long ones.
      const number = numbers[tick / (between + 1)];
      const h = number === undefined ? floorToGrid(longHeight / 2) : longHeight;
      const x = floorToGrid(left + tick * step);
      const color = tick <= lit ? colors.primary : colors.border;
      // Short ticks are pushed down, so that all ticks end on one line.
      const place = { x, y: y + longHeight - h, w: tickWidth, h };
      part.panel(`tick${tick}`, place, color, { parent, radius: 2 });
      if (number === undefined) continue;
      const measured = part.measure(number, 'Caption').w;
      // On the grid, only such a label has its middle under that of its tick.
      const w = measured % 8 === 0 ? measured + 4 : measured;
      // An outer number slides inwards rather than leave the box, which is what the extra part of
      // numberRoom allows for.
      const under = Math.max(0, Math.min(box.w - w, floorToGrid(x + tickWidth / 2 - w / 2)));
      const at = { x: under, y: y + longHeight + 4 };
      part.label(`label${tick}`, number, at, 'Caption', colors.textMuted, {
        parent,
        w,
        align: 'CENTER',
      });
    }
  },
});

// More would be too many widgets for one part.
const maxTicks = 41;
/**
 * Read only when build runs, after the module has loaded, so it may stand below its users.
 */
const tickWidth = 4;

/**
 * With margin and gap 8, touch 40, captions of 16 and a value of 40, this gives 108, or 128 with a
 * caption.
 */
export function scaleRulerHeight(ctx: DesignContext, hasCaption: boolean): number {
  const { margin, gap, touch } = ctx.metrics;
  const small = measureText(ctx, '0', 'Caption').h;
  const caption = hasCaption ? small + 4 : 0;
  const ticks = floorToGrid(0.6 * touch) + 4 + small;
  return margin + caption + measureText(ctx, '0', 'Display').h + gap + ticks + margin;
}

/**
 * Equal ends are refused too, since the ruler divides by max - min.
 */
function refuseEmptyRange(min: number, max: number): void {
  if (max <= min) throw new PatternError(`max (${max}) must be greater than min (${min}).`);
}

/** The arcs of LVGL 8 have 16 bits for a value, and show something else for what is beyond. */
function refuseLongRange({ lvglVersion }: DesignContext, min: number, max: number): void {
  // One test for each end is enough, because min is already known to be below max.
  if (profileIdOf(lvglVersion) !== 'v8' || (min >= -32768 && max <= 32767)) return;
  throw new PatternError(
    `LVGL 8 can't draw a dial from ${min} to ${max}: its arcs hold values from -32768 to 32767.`,
    'Show the reading in a larger unit, such as kW for W.',
  );
}

/**
 * Both ends of the scale are allowed values.
 */
function refuseOutside(value: number, min: number, max: number, hint?: string): void {
  if (value >= min && value <= max) return;
  throw new PatternError(`The value ${value} is outside the scale ${min}..${max}.`, hint);
}
