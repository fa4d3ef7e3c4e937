/*
 * Defines four patterns that stack equal rows or tiles: settings, state tiles, sliders and
 * steppers. Each describes its content as a `Stack`, computed alike in `defaultBox` and in
 * `build`. From it `listBox` proposes a box that may be cut short by the display, and
 * `refuseLowBox` then throws when the rows do not fit, naming how many would. After that check the
 * root group is shrunk to the height of the stack, and every row or tile becomes a panel in it
 * whose children are placed from the panel's own corner. The functions that compute and check
 * stacks stand at the end.
 */
import { z } from 'zod';
import type { Box } from '../../model/geometry/box.ts';
import { relativeLuminance } from '../color.ts';
import { type DesignIcon, designIcons } from '../icons.ts';
import { centerOffset, type DesignContext, exactCenterOffset, floorToGrid } from '../metrics.ts';
import { measureText } from '../text/text-size.ts';
import { iconParam, screenParam } from './params.ts';
import { definePattern, PatternError } from './pattern.ts';
import { iconLeftOut, isReadable, screenJumpEvent, shareOfRight } from './pattern-builder.ts';

// Rows and tiles of one kind, under each other.

export const settingsList = definePattern({
  id: 'settings_list',
  title: 'Settings list',
  description:
    'Vertical list of rounded rows for settings and menus: an optional icon and a label at the left; a chevron, a switch or a value at the right. A row with a target opens that screen when it is tapped. Switches start in the off state. A row takes rowHeight + gap (theme_apply returned both).',
  params: z.strictObject({
    items: z
      .array(
        z.strictObject({
          label: z.string().min(1).max(40).describe('What the row sets or opens.'),
          icon: iconParam(
            'Icon at the left; when one row has one, all labels are indented alike.',
          ).optional(),
          kind: z
            .enum(['arrow', 'switch', 'value'])
            .optional()
            .describe('What stands at the right: a chevron (default), a switch or `value`.'),
          value: z
            .string()
            .max(30)
            .optional()
            .describe('Text at the right of a "value" row, e.g. "English".'),
          target: screenParam(
            'Screen (name or id) that an "arrow" or "value" row opens.',
          ).optional(),
        }),
      )
      .min(1)
      .max(8)
      .describe('The 1 to 8 rows, from top to bottom.'),
  }),
  // When no y is asked for, `listBox` puts the list under the title bar.
  defaultBox: (ctx, { items }, { y }) => listBox(ctx, rowStack(ctx, items.length), y),
  // Lays each row out from both sides: icon and label start at the left, the right-hand part is
  // measured first, and the label gets the width that remains.
  build(ctx, { items }, box, part) {
    const { theme, metrics } = ctx;
    const { colors, radius } = theme;
    const { margin, gap, touch, rowHeight } = metrics;
    const stack = rowStack(ctx, items.length);
    // Comes before the first widget, so a refused box leaves nothing half drawn.
    refuseLowBox(box, stack, `${items.length} rows`, 'items');
    // A box higher than needed is cut to the rows, so the group does not cover empty space below
    // them.
    const root = part.group('root', { ...box, h: stackHeight(stack) });
    // Leaves at least 4px of the row free above and below the tile.
    const tileSide = floorToGrid(rowHeight - 8);
    const tileX = floorToGrid(margin / 2);
    // One icon indents every label, so that all of them start on one line. With margin 16 and
    // rowHeight 56, and if 48 and 8 lie on the grid, labels start at 8 + 48 + 16 = 72 instead of
    // 16.
    const labelX = items.some(({ icon }) => icon) ? tileX + tileSide + margin : margin;
    items.forEach(({ label, icon, kind = 'arrow', value = '', target }, index) => {
      const place = { x: 0, y: index * (rowHeight + gap), w: box.w, h: rowHeight };
      const look = { parent: root, radius: radius.radius_md };
      const parent = part.panel(`row${index}`, place, colors.surface, look);

      if (icon) {
        const tile = part.panel(
          `tile${index}`,
          { x: tileX, y: centerOffset(rowHeight, tileSide), w: tileSide, h: tileSide },
          colors.surfaceAlt,
          { parent, radius: radius.radius_sm },
        );
        // The icon is a character of the Body font, so it is measured like text to centre it in
        // its tile.
        const { w } = part.measure(designIcons[icon], 'Body');
        const at = { x: exactCenterOffset(tileSide, w), middleOf: tileSide };
        const centered = { parent: tile, align: 'CENTER' } as const;
        part.icon(`icon${index}`, icon, at, colors.surfaceAlt, centered);
      }

      const labelWidth = part.measure(label, 'Body').w;
      // Stays 0 when nothing stands at the right, and the label then takes that room as well.
      let rightWidth = 0;
      if (kind === 'switch') {
        // One and a half touch sizes wide and one high: 72x48 with a touch size of 48.
        rightWidth = 1.5 * touch;
        const x = floorToGrid(box.w - margin - rightWidth);
        const switchBox = { x, y: exactCenterOffset(rowHeight, touch), w: rightWidth, h: touch };
        const toggle = part.widget(`switch${index}`, 'lv_switch', switchBox, { parent });
        part.style(toggle, { bg_color: colors.border });
        // The plain style above colours the track; this one colours the part that fills it when
        // the switch is on.
        part.style(toggle, { bg_color: colors.primary }, 'indicator', 'checked');
        // A dark knob suits only a bright accent: on the track of a switch that is off it is a hole.
        const isBright = relativeLuminance(colors.onPrimary) > relativeLuminance(colors.border);
        // A bright `onPrimary` serves for both states. Otherwise the knob is white while the
        // switch is off, and the next line gives it `onPrimary` when it is on.
        part.style(toggle, { bg_color: isBright ? colors.onPrimary : '#FFFFFF' }, 'knob');
        if (!isBright) part.style(toggle, { bg_color: colors.onPrimary }, 'knob', 'checked');
      } else {
        // A "value" row without a value, or with an empty one, draws nothing at the right, not
        // even a chevron.
        const text = kind === 'value' ? value : designIcons.right;
        if (text) {
          const measured = part.measure(text, 'Body').w;
          // The width that label and value have to share, with the gap between them already taken
          // off: 448 - 72 - 16 - 8 = 352px in a 448px box. A chevron is short and simply gets its
          // measured width.
          const room = box.w - labelX - margin - gap;
          rightWidth = kind === 'value' ? shareOfRight(room, labelWidth, measured) : measured;
          // Rounding the start down can only move the text away from the edge, so the right margin
          // is kept in full.
          const at = { x: floorToGrid(box.w - margin - rightWidth), middleOf: rowHeight };
          const flushRight = { parent, w: rightWidth, align: 'RIGHT' } as const;
          part.label(`right${index}`, text, at, 'Body', colors.textMuted, flushRight);
        }
        // Only arrow and value rows come here, so the target of a switch row has no effect. LVGL
        // passes over objects without the clickable flag when it looks for what was touched, so
        // flag and event belong together.
        if (target) {
          part.update(parent, { flags: ['clickable'] });
          part.events(parent, [screenJumpEvent(target, 'move_left')]);
        }
      }

      // Ends one gap before the right-hand part. With a chevron of 12px in the 448px box the label
      // gets 448 - 72 - 16 - 12 - 8 = 340px.
      const w = floorToGrid(box.w - labelX - margin - rightWidth - gap);
      const at = { x: labelX, middleOf: rowHeight };
      part.label(`label${index}`, label, at, 'Body', colors.text, { parent, w });
    });
    if (items.some(({ kind }) => kind === 'switch')) {
      part.note(
        'Switches are created in the off state; the initial state cannot be set through the tools.',
      );
    }
  },
});

export const tileGrid = definePattern({
  id: 'tile_grid',
  title: 'Tile grid',
  description:
    'Grid of 2 to 6 rounded tiles for devices or functions (rooms of a smart home, modes of an appliance, sensors): an optional icon, a name, a dot that tells on from off, and a large value or On / Off. A tile with a target opens that screen. Two columns, three on displays from 700 px. A tile is 2 rowHeight high (theme_apply returned it).',
  params: z.strictObject({
    tiles: z
      .array(
        z.strictObject({
          label: z.string().min(1).max(16).describe('Name of the device or function.'),
          icon: iconParam('Icon before the name.').optional(),
          value: z
            .string()
            .max(8)
            .optional()
            .describe(
              'Large text, e.g. "21 °C"; without it the tile says "On" or "Off", in English.',
            ),
          state: z
            .enum(['on', 'off'])
            .optional()
            .describe('A green dot for "on" (default), a grey one for "off".'),
          target: screenParam('Screen (name or id) that the tile opens.').optional(),
        }),
      )
      .min(2)
      .max(6)
      .describe('The 2 to 6 tiles, row by row.'),
  }),
  // The number of columns follows the width of the display, while the width of a tile follows that
  // of the box.
  defaultBox: (ctx, { tiles }, { y }) => listBox(ctx, tileStack(ctx, tiles.length), y),
  build(ctx, { tiles }, box, part) {
    const { theme, metrics } = ctx;
    const { colors, radius } = theme;
    const { margin, gap } = metrics;
    const stack = tileStack(ctx, tiles.length);
    const { columns, itemHeight: h } = stack;
    refuseLowBox(box, stack, `${tiles.length} tiles in ${stack.rows} rows`, 'tiles');
    const root = part.group('root', { ...box, h: stackHeight(stack) });
    // Rounded down so that the columns fit; the last column takes the rest. For 768px, three
    // columns and a gap of 8, each gets 752 / 3 = 250.7px before rounding.
    const tileWidth = floorToGrid((box.w - gap * (columns - 1)) / columns);
    tiles.forEach(({ label, icon, value, state = 'on', target }, index) => {
      const column = index % columns;
      const x = column * (tileWidth + gap);
      // This is the last column of the grid, not the last tile, so a tile alone in the bottom row
      // keeps the normal width and leaves the space beside it empty.
      const w = column === columns - 1 ? box.w - x : tileWidth;
      const place = { x, y: Math.floor(index / columns) * (h + gap), w, h };
      const look = { parent: root, radius: radius.radius_lg };
      const parent = part.panel(`tile${index}`, place, colors.surface, look);

      // Icon and name are centred in a band of 20px that starts at the margin. The dot of 12px
      // starts 4px lower, so its middle is at margin + 10 like theirs.
      const head = { y: margin, middleOf: dotSize + 8 };
      // Where the name has to end: one margin before the dot. In a tile 248px wide with margin 16
      // that is 204, and the dot starts at 220.
      const labelEnd = w - 2 * margin - dotSize;
      let labelX = margin;
      if (icon) {
        const afterIcon = labelX + part.measure(designIcons[icon], 'Body').w + 4;
        // The name matters more than the icon: the icon is drawn only if the name stays readable
        // in what is left. Each tile decides for itself, unlike the rows of `paramPanel`.
        if (isReadable(ctx, label, 'Body', labelEnd - afterIcon)) {
          part.icon(`icon${index}`, icon, { x: margin, ...head }, colors.surface, { parent });
          labelX = afterIcon;
        } else {
          part.note(iconLeftOut);
        }
      }
      const labelAt = { x: labelX, ...head };
      part.label(`label${index}`, label, labelAt, 'Body', colors.textMuted, {
        parent,
        w: labelEnd - labelX,
      });
      const dot = { x: w - margin - dotSize, y: margin + 4, w: dotSize, h: dotSize };
      const dotColor = state === 'on' ? colors.success : colors.border;
      part.panel(`dot${index}`, dot, dotColor, { parent, radius: dotSize / 2 });

      // An empty value counts as missing, so the tile falls back to the word for its state.
      const text = value || (state === 'on' ? 'On' : 'Off');
      const measured = part.measure(text, 'Title');
      // Counted from the bottom, so the value keeps its margin there whatever the height of the
      // Title font.
      const valueAt = { x: margin, y: h - margin - measured.h };
      part.label(`value${index}`, text, valueAt, 'Title', colors.text, {
        parent,
        w: w - 2 * margin,
      });
      if (target) {
        part.update(parent, { flags: ['clickable'] });
        part.events(parent, [screenJumpEvent(target, 'move_left')]);
      }
    });
    part.note('The state dot and the value are drawn as given; update them from your firmware.');
  },
});

/**
 * Used for the dot itself, for the end of the name and for the band that centres the head of the
 * tile, so all three follow a change.
 */
const dotSize = 12;

export const sliderRow = definePattern({
  id: 'slider_row',
  title: 'Slider rows',
  description:
    'One to four rounded rows, each with a label, the current value and a slider under them, for brightness, volume, speed or colour temperature. Sliders start at the given value. Under the title bar by default. The firmware updates the text of the value when the slider moves. A row takes about 1.7 rowHeight + gap (theme_apply returned both).',
  params: z.strictObject({
    items: z
      .array(
        z.strictObject({
          label: z.string().min(1).max(30).describe('What the slider sets.'),
          value: z.int().min(0).max(100).describe('Position of the slider, 0 to 100.'),
          unit: z
            .string()
            .max(6)
            .optional()
            .describe('Directly after the value (default "%"); empty for none.'),
          icon: iconParam('Icon before the label.').optional(),
        }),
      )
      .min(1)
      .max(4)
      .describe('The 1 to 4 rows, from top to bottom.'),
  }),
  defaultBox: (ctx, { items }, { y }) => listBox(ctx, sliderStack(ctx, items.length), y),
  // Puts the texts in a line at the top of each row and the slider under them, using the same
  // parts that `sliderStack` adds up for the height.
  build(ctx, { items }, box, part) {
    const { theme, metrics } = ctx;
    const { colors, radius } = theme;
    const { margin, gap, touch } = metrics;
    const stack = sliderStack(ctx, items.length);
    refuseLowBox(box, stack, `${items.length} slider rows`, 'rows');
    const root = part.group('root', { ...box, h: stackHeight(stack) });
    const h = stack.itemHeight;
    items.forEach(({ label, value, unit = '%', icon }, index) => {
      const place = { x: 0, y: index * (h + gap), w: box.w, h };
      const look = { parent: root, radius: radius.radius_md };
      const parent = part.panel(`row${index}`, place, colors.surface, look);
      // Reserves room for the text at 100 and not for the present value. The label then keeps its
      // width, and a value that goes from 5 to 100 still fits.
      const valueWidth = part.measure(`100${unit}`, 'Body').w;
      const valueAt = { x: box.w - margin - valueWidth, y: margin };
      part.label(`value${index}`, `${value}${unit}`, valueAt, 'Body', colors.textMuted, {
        parent,
        w: valueWidth,
        align: 'RIGHT',
      });
      let x = margin;
      if (icon) {
        const at = { x, y: margin };
        // Moves the start of the label past the icon by the width that `part.icon` reports.
        x += part.icon(`icon${index}`, icon, at, colors.surface, { parent }).w + gap;
      }
      // One of the two margins is that of the row, the other separates the label from the value.
      const w = box.w - x - 2 * margin - valueWidth;
      part.label(`label${index}`, label, { x, y: margin }, 'Body', colors.text, { parent, w });
      // At both ends the knob stands under the edge of the texts, not across that of the row.
      const trackX = margin + knobReach;
      // Inset by margin + `knobReach` on both sides, so with margin 16 the track runs from 28 to
      // box.w - 28. Its y and height repeat terms of `sliderStack`; a change here alone would
      // spoil the margin under the slider.
      const track = {
        x: trackX,
        y: margin + part.measure(label, 'Body').h + gap,
        w: box.w - 2 * trackX,
        h: floorToGrid(touch / 2),
      };
      part.slider(`slider${index}`, track, value, {
        parent,
        track: colors.surfaceAlt,
        fill: colors.primary,
        knob: colors.text,
      });
    });
  },
});

/** How far the knob stands out at the ends of its track. */
const knobReach = 12;

export const paramPanel = definePattern({
  id: 'param_panel',
  title: 'Parameter stepper rows',
  description:
    'One to six rounded rows to set a number in steps (target temperature, speed, time, dose): an optional icon and a label at the left; round minus and plus buttons of touch size at the right, the value between them. The buttons do nothing yet: wire them with widget_set_events, e.g. set-value on the label of the value. A row takes rowHeight + gap (theme_apply returned both).',
  params: z.strictObject({
    items: z
      .array(
        z.strictObject({
          label: z.string().min(1).max(30).describe('What is set.'),
          value: z.string().min(1).max(10).describe('The value as it is shown, e.g. "180".'),
          unit: z.string().max(6).optional().describe('Unit after the value, e.g. "°C".'),
          icon: iconParam('Icon before the label.').optional(),
        }),
      )
      .min(1)
      .max(6)
      .describe('The 1 to 6 rows, from top to bottom.'),
  }),
  defaultBox: (ctx, { items }, { y }) => listBox(ctx, rowStack(ctx, items.length), y),
  // Works out the columns once for all rows before anything is drawn, so that the buttons of all
  // rows stand exactly under each other.
  build(ctx, { items }, box, part) {
    const { theme, metrics } = ctx;
    const { colors, radius } = theme;
    const { margin, gap, touch, rowHeight } = metrics;
    const stack = rowStack(ctx, items.length);
    refuseLowBox(box, stack, `${items.length} rows`, 'rows');
    // Here a space separates value and unit, and an empty unit adds none.
    const values = items.map(({ value, unit }) => (unit ? `${value} ${unit}` : value));
    // The widest value sets the width for every row, with the touch size as the least. The schema
    // asks for at least one item.
    const valueWidth = Math.max(touch, ...values.map((text) => part.measure(text, 'Title').w));
    // From here the columns are laid out from right to left. In 448px with margin 16, touch 48,
    // gap 8 and values of 60px, plus starts at 384, the value at 316 and minus at 260, which
    // leaves 236px for icon and label.
    const plusX = box.w - margin - touch;
    const valueX = plusX - gap - valueWidth;
    const minusX = valueX - gap - touch;
    const labelRoom = minusX - gap - margin;
    if (labelRoom < touch) {
      // The box has to grow by just what the label lacks. At 240px the label room is 28, which is
      // 20 short of 48, so 260 is asked for. That advice is given only if the display is that
      // wide.
      const needed = box.w + touch - labelRoom;
      const wider = needed <= ctx.width ? ` Or give w of at least ${needed}.` : '';
      throw new PatternError(
        `The values are too wide (${2 * (touch + gap) + valueWidth}px) to leave room for the labels.`,
        `Use shorter values or units.${wider}`,
      );
    }
    // Some rows with an icon and some without would look like a mistake.
    const roomBeside = (icon: DesignIcon) =>
      labelRoom - part.measure(designIcons[icon], 'Body').w - gap;
    // Either every icon is shown or none. Rows without an icon pass the test, so one label that
    // gets too narrow beside its icon is enough to drop them all.
    const showsIcons = items.every(
      ({ label, icon }) => !icon || isReadable(ctx, label, 'Body', roomBeside(icon)),
    );
    if (!showsIcons) part.note(iconLeftOut);
    const root = part.group('root', { ...box, h: stackHeight(stack) });
    items.forEach(({ label, icon }, index) => {
      const place = { x: 0, y: index * (rowHeight + gap), w: box.w, h: rowHeight };
      const look = { parent: root, radius: radius.radius_md };
      const parent = part.panel(`row${index}`, place, colors.surface, look);
      let x = margin;
      if (icon && showsIcons) {
        const at = { x, middleOf: rowHeight };
        x += part.icon(`icon${index}`, icon, at, colors.surface, { parent }).w + gap;
      }
      // `x - margin` is what the icon and its gap took, and 0 without an icon, so the label ends
      // at the same place in each row.
      const w = labelRoom - (x - margin);
      const labelAt = { x, middleOf: rowHeight };
      part.label(`label${index}`, label, labelAt, 'Body', colors.text, { parent, w });

      const buttonY = exactCenterOffset(rowHeight, touch);
      const buttonAt = (left: number) => ({ x: left, y: buttonY, w: touch, h: touch });
      const quiet = { parent, fill: colors.surfaceAlt, font: 'Title' } as const;
      part.iconButton(`minus${index}`, 'minus', buttonAt(minusX), quiet);
      // All the room between the buttons: the next number may have a digit more.
      const valueAt = { x: valueX - gap, middleOf: rowHeight };
      // Reaches from the right edge of minus to the left edge of plus: 308 to 384 in the example
      // above. `values` has one entry for each item, so the empty text only satisfies the type
      // check of the index.
      part.label(`value${index}`, values[index] ?? '', valueAt, 'Title', colors.text, {
        parent,
        w: valueWidth + 2 * gap,
        align: 'CENTER',
      });
      // Only plus gets the primary colour; the rest of its look is that of minus.
      part.iconButton(`plus${index}`, 'plus', buttonAt(plusX), { ...quiet, fill: colors.primary });
    });
  },
});

/**
 * What is needed to work out the height of a block of equal items. `rows` counts lines of the grid
 * and not items, which differ as soon as there are several columns.
 */
interface Stack {
  readonly rows: number;
  readonly columns: number;
  readonly itemHeight: number;
  readonly gap: number;
}

function rowStack({ metrics: { rowHeight, gap } }: DesignContext, count: number): Stack {
  return { rows: count, columns: 1, itemHeight: rowHeight, gap };
}

/**
 * Margin, a line of Body text, gap, track, margin: with 16, 20, 8, 24 and 16 a row is 84px high.
 * Any text of one line would do for measuring, since only its height is used.
 */
function sliderStack(ctx: DesignContext, count: number): Stack {
  const { margin, gap, touch } = ctx.metrics;
  const itemHeight =
    margin + measureText(ctx, 'Ag', 'Body').h + gap + floorToGrid(touch / 2) + margin;
  return { rows: count, columns: 1, itemHeight, gap };
}

/**
 * Rounds up so that a started row counts in full: 5 tiles make 2 rows on a display 800px wide and
 * 3 rows on one of 480px.
 */
function tileStack({ width, metrics: { rowHeight, gap } }: DesignContext, count: number): Stack {
  const columns = width >= 700 ? 3 : 2;
  return { rows: Math.ceil(count / columns), columns, itemHeight: 2 * rowHeight, gap };
}

/**
 * There is no gap after the last row: 4 rows of 56px with a gap of 8 take 224 + 24 = 248px.
 */
function stackHeight({ rows, itemHeight, gap }: Stack): number {
  return rows * itemHeight + (rows - 1) * gap;
}

/** Across the display, as high as the rows need, but not further than the display. */
function listBox(
  { width, height, metrics: { margin, rowHeight } }: DesignContext,
  stack: Stack,
  y = rowHeight + margin,
): Box {
  // A y near or below the lower edge gives a height of 0 and not a negative one. The cut is
  // deliberate input for `refuseLowBox`: on a display 272px high with y 64 and margin 8 there is
  // room for 200px, so the 248px of the four rows above are refused in `build`.
  const room = Math.max(0, height - y - margin);
  return { x: margin, y, w: width - 2 * margin, h: Math.min(stackHeight(stack), room) };
}

/**
 * Throws if the stack is higher than the box; a box of exactly the right height passes. `subject`
 * and `things` only word the message.
 */
function refuseLowBox({ h }: Box, stack: Stack, subject: string, things: string): void {
  const needed = stackHeight(stack);
  if (h >= needed) return;
  const { columns, itemHeight, gap } = stack;
  // Adding one gap to the height makes up for the one that the last row does not need: (200 + 8) /
  // (56 + 8) = 3.25, so 3 rows fit. Rows are then turned into items by the number of columns, and
  // the count never drops below one row.
  const fitting = Math.max(1, Math.floor((h + gap) / (itemHeight + gap))) * columns;
  throw new PatternError(
    `${subject} need ${needed}px of height but the box is ${h}px high.`,
    `Use fewer ${things} (at most ${fitting} fit), or give a taller h / a smaller y.`,
  );
}
