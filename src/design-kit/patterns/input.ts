/*
 * Defines four patterns for touch input: a row of buttons, a round icon button, a number keypad,
 * and a text box joined to an on-screen keyboard. Each pairs a Zod schema with a `defaultBox`,
 * which proposes a place from the metrics of the design, and a `build`, which checks the box it is
 * given before it adds anything to `part`. Where both steps need the same measure they take it
 * from one function, such as `iconButtonSize`, so a change there reaches the proposal and the
 * check together. Children of a group are placed from its corner, so their x and y start at 0 and
 * not at the box's own position.
 */
import { z } from 'zod';
import type { Size } from '../../model/geometry/box.ts';
import { preferredReadableColor, readableTextColor } from '../color.ts';
import { designIcons, iconLabel } from '../icons.ts';
import {
  ceilToGrid,
  centerOffset,
  type DesignContext,
  exactCenterOffset,
  floorToGrid,
} from '../metrics.ts';
import { lineHeightFor, measureText } from '../text/text-size.ts';
import { iconParam, screenParam } from './params.ts';
import { definePattern, PatternError, requireRoom } from './pattern.ts';

// What a finger presses to act or to write.

export const buttonRow = definePattern({
  id: 'button_row',
  title: 'Button row',
  description:
    'Row of 1 to 4 equal buttons of touch size (Cancel / Save, Stop / Start, Back / Next), each with an optional icon. Order them secondary first, primary last. At the bottom of the screen by default; give y to put it elsewhere.',
  params: z.strictObject({
    buttons: z
      .array(
        z.strictObject({
          label: z
            .string()
            .min(1)
            .max(20)
            .describe('What the button does: one verb, or two words.'),
          icon: iconParam('Icon before the label.').optional(),
          kind: z
            .enum(['primary', 'secondary', 'danger'])
            .optional()
            .describe('Default: the last button is primary, the others are secondary.'),
          target: screenParam('Screen (name or id) that the button opens.').optional(),
        }),
      )
      .min(1)
      .max(4)
      .describe('The 1 to 4 buttons, from left to right.'),
    pill: z.boolean().optional().describe('Fully rounded buttons (default false).'),
  }),
  // The height is exactly `touch`, the least that `build` accepts, and the bottom edge stays one
  // margin above that of the screen.
  defaultBox: ({ width, height, metrics: { margin, touch } }) => ({
    x: margin,
    y: height - margin - touch,
    w: width - 2 * margin,
    h: touch,
  }),
  build({ theme: { colors }, metrics: { gap, touch } }, { buttons, pill }, box, part) {
    requireRoom(box, 'h', touch, `Buttons ${box.h}px high are below the ${touch}px touch size.`);
    const fills = {
      primary: colors.primary,
      secondary: colors.surfaceAlt,
      danger: colors.danger,
    };
    const last = buttons.length - 1;
    // Only the gaps between buttons are taken off, one fewer than there are buttons. Rounding down
    // keeps the row inside the box: three buttons in 300px with a gap of 10 get 280 / 3 = 93.3px
    // each before rounding.
    const width = floorToGrid((box.w - gap * last) / buttons.length);
    const parent = part.group('root', box);
    buttons.forEach(({ label, icon, kind, target }, index) => {
      const isLast = index === last;
      const x = index * (width + gap);
      // The last button takes whatever the rounding left over, so the row ends flush with the box.
      // If the 93.3px above became 92, the last one would start at 204 and be 96px wide.
      const place = { x, y: 0, w: isLast ? box.w - x : width, h: box.h };
      // A single button is also the last one and so becomes primary unless its kind says
      // otherwise. Half the height is the radius at which the ends turn into half circles; without
      // `pill` the radius is left to `part.button`.
      part.button(`button${index}`, iconLabel(icon, label), place, {
        parent,
        fill: fills[kind ?? (isLast ? 'primary' : 'secondary')],
        target,
        radius: pill ? Math.floor(box.h / 2) : undefined,
      });
    });
  },
});

/**
 * The two parameters that decide the size, so that `defaultBox` can hand over all its parameters
 * and `build` just these.
 */
interface IconButtonTexts {
  readonly size?: 'normal' | 'large' | undefined;
  readonly caption?: string | undefined;
}

export const iconButton = definePattern({
  id: 'icon_button',
  title: 'Round icon button',
  description:
    'One round button with an icon, optionally with a small caption under it; of touch size, or large for the main action. Several in a row make a mode selector or a bar of quick actions. A box larger than needed centres it; the result box tells the size.',
  params: z.strictObject({
    icon: iconParam('The icon.'),
    caption: z.string().min(1).max(16).optional().describe('Small text under the button.'),
    fill: z
      .enum(['accent', 'neutral', 'success', 'warning', 'danger'])
      .optional()
      .describe('Colour of the button (default accent); neutral for all but the main one.'),
    size: z.enum(['normal', 'large']).optional().describe('large is half as big again.'),
    target: screenParam('Screen (name or id) that the button opens.').optional(),
  }),
  // Takes its size from the function that `build` checks against, so the proposed box is just
  // large enough, caption included.
  defaultBox: (ctx, params) => {
    const { margin, rowHeight } = ctx.metrics;
    return { x: margin, y: rowHeight + margin, ...iconButtonSize(ctx, params) };
  },
  build(ctx, { icon, caption, fill = 'accent', size, target }, box, part) {
    const { colors } = ctx.theme;
    // Has to be called with the same size and caption that are drawn below, or the check would
    // pass a box that cuts the caption off.
    const needed = iconButtonSize(ctx, { size, caption });
    if (box.w < needed.w || box.h < needed.h) {
      const text = `${needed.w}x${needed.h}`;
      throw new PatternError(`The icon button needs ${text}px.`, `Give a box of at least ${text}.`);
    }
    const parent = part.group('root', box);
    const side = buttonSide(ctx, size);
    // Button and caption are centred as one block, so the button moves up when there is a caption
    // to leave room for.
    const top = centerOffset(box.h, needed.h);
    const place = { x: exactCenterOffset(box.w, side), y: top, w: side, h: side };
    // The order matters: success, warning and danger come from the theme under their own names,
    // and the two names that follow the spread win over any theme colour of the same name.
    const fills = { ...colors, accent: colors.primary, neutral: colors.surfaceAlt };
    const font = size === 'large' ? 'Title' : 'Body';
    part.iconButton('button', icon, place, { parent, fill: fills[fill], font, target });
    if (caption) {
      // The caption gets the whole width of the box and is centred in it, which keeps it under the
      // button even when it is the wider of the two.
      const look = { parent, w: box.w, align: 'CENTER' } as const;
      const at = { x: 0, y: top + side + 4 };
      part.label('caption', caption, at, 'Caption', colors.textMuted, look);
    }
  },
});

/**
 * The 4px between button and caption appear again in `build`, where the caption is placed; both
 * have to change together. A 48px button with a caption of 60x14 needs 60x66.
 */
function iconButtonSize(ctx: DesignContext, { size, caption }: IconButtonTexts): Size {
  const side = buttonSide(ctx, size);
  if (!caption) return { w: side, h: side };
  const text = measureText(ctx, caption, 'Caption');
  return { w: Math.max(side, text.w), h: side + 4 + text.h };
}

/**
 * Rounding up keeps a large button at no less than one and a half times the touch size. A missing
 * size counts as normal.
 */
function buttonSide({ metrics: { touch } }: DesignContext, size: IconButtonTexts['size']): number {
  return size === 'large' ? ceilToGrid(1.5 * touch) : touch;
}

export const keypad = definePattern({
  id: 'keypad',
  title: 'Number keypad',
  description:
    'Twelve large keys in 4 rows of 3 (1 to 9, ".", 0 and backspace) for a PIN, a setpoint or a calculator. At the right under the title bar by default, so that the left side stays free for the entered value and a confirm button. The keys do nothing yet: wire them with widget_set_events. To type into a text box use `keyboard`.',
  params: z.strictObject({}),
  defaultBox: (ctx) => {
    const { margin, rowHeight } = ctx.metrics;
    const size = keypadSize(ctx);
    return { x: ctx.width - margin - size.w, y: rowHeight + margin, ...size };
  },
  // Takes any box whose keys reach the touch size, not just the default one. With touch 48 and gap
  // 8 the smallest is 160x216, while the default of 304x216 makes keys 96px wide.
  build({ theme: { colors }, metrics: { gap, touch } }, _params, box, part) {
    const w = floorToGrid((box.w - 2 * gap) / 3);
    const h = floorToGrid((box.h - 3 * gap) / 4);
    if (w < touch || h < touch) {
      throw new PatternError(
        `Keys of ${w}x${h}px are below the ${touch}px touch size.`,
        `Give a box of at least ${3 * touch + 2 * gap}x${4 * touch + 3 * gap}.`,
      );
    }
    const parent = part.group('root', box);
    keypadKeys.forEach((text, index) => {
      // Keys run row by row: index 10, the "0", lands in column 1 of row 3.
      const [column, row] = [index % 3, Math.floor(index / 3)];
      const [x, y] = [column * (w + gap), row * (h + gap)];
      // The last column and the last row take up what rounding left over, so the outer edges match
      // the box.
      const place = { x, y, w: column === 2 ? box.w - x : w, h: row === 3 ? box.h - y : h };
      const fill = text === designIcons.backspace ? colors.surface : colors.surfaceAlt;
      part.button(`key${index}`, text, place, { parent, fill, font: 'Title' });
    });
  },
});

/**
 * Spreading the string yields one key per character, and backspace makes twelve. The layout in
 * `build` counts on 3 columns and 4 rows, so another number of keys needs changes there and in
 * `keypadSize`.
 */
const keypadKeys = [...'123456789.0', designIcons.backspace];

/**
 * Two touch sizes for the width of each key and one for its height, plus the gaps between them.
 */
export function keypadSize({ metrics: { gap, touch } }: DesignContext): Size {
  return { w: 6 * touch + 2 * gap, h: 4 * touch + 3 * gap };
}

export const keyboard = definePattern({
  id: 'keyboard',
  title: 'Text box with keyboard',
  description:
    "One-line text box under the title bar and LVGL's on-screen keyboard in the lower half of the screen, linked, so that typing fills the box: names, passwords, search, numbers. On the device the keyboard opens when the box is tapped, and closes with its ✓ key. The box has to end above the middle of the screen; keep the rest of the lower half free. For large number keys without a text box use `keypad`.",
  params: z.strictObject({
    placeholder: z
      .string()
      .max(40)
      .optional()
      .describe('Hint in the empty box (default "Type here"); empty for none.'),
    mode: z
      .enum(['text', 'number'])
      .optional()
      .describe('text (default): letters; number: a number pad.'),
    password: z.boolean().optional().describe('Hides what is typed (default false).'),
    value: z.string().max(40).optional().describe('Text that stands in the box already.'),
  }),
  // Fits only where rowHeight + margin + touch is at most half the screen height; otherwise
  // `build` refuses this box too. With 48, 8 and 48 the box ends at 104, so the screen has to be
  // at least 208px high.
  defaultBox: ({ width, metrics: { margin, rowHeight, touch } }) => ({
    x: margin,
    y: rowHeight + margin,
    w: width - 2 * margin,
    h: touch,
  }),
  build({ width, height, theme, sizes }, params, box, part) {
    const { colors, radius } = theme;
    const { placeholder = 'Type here', mode = 'text', password = false, value } = params;
    const half = Math.floor(height / 2);
    const end = box.y + box.h;
    // A box that ends exactly at the middle is allowed, as the keyboard starts on that line.
    if (end > half) {
      throw new PatternError(
        `The text box ends at y=${end}, but the keyboard takes the lower half of the screen (from y=${half}).`,
        'Give a smaller y (or no title bar) so the text box ends above the middle of the screen.',
      );
    }
    // Spreading undefined, false or an empty string adds nothing, so `text` and `password_mode`
    // appear only when they are set. An empty placeholder is passed on, since the default replaces
    // only a missing one.
    const properties = {
      placeholder,
      ...(value && { text: value }),
      ...(password && { password_mode: 'ON' }),
    };
    const textarea = part.widget('root', 'lv_textarea', box, { properties });
    // The usual padding leaves no room for a line, and the box would scroll.
    const above = part.lineOffset(box.h, 'Body') - borderWidth;
    // LVGL counts padding from the inner side of the border, hence the subtraction. A box of 48px
    // with a line of 20px gets 28 / 2 - 2 = 12px below. In a box lower than its line the result is
    // negative and is raised to 0 in the style.
    const below = Math.floor((box.h - lineHeightFor(sizes.Body)) / 2) - borderWidth;
    part.style(textarea, {
      bg_color: colors.surface,
      text_color: colors.text,
      text_font: 'typo:Body',
      border_color: colors.border,
      border_width: borderWidth,
      radius: radius.radius_md,
      pad_top: Math.max(0, above),
      pad_bottom: Math.max(0, below),
    });
    // LVGL's own is black in dark themes as well.
    const cursorColor = preferredReadableColor(theme, colors.primary, colors.surface, 3);
    // LVGL's default theme draws the cursor as a border, so this is the colour of the cursor and
    // not of the box.
    part.style(textarea, { border_color: cursorColor }, 'cursor', 'focused');
    // Placed from the corner of the screen, not of the box. Taking the height as a difference
    // gives the odd pixel to the keyboard: 321px split into 160 and 161.
    const keys = part.widget(
      'keys',
      'lv_keyboard',
      { x: 0, y: half, w: width, h: height - half },
      { properties: { mode: mode === 'number' ? 'NUMBER' : 'TEXT_LOWER' } },
    );
    part.style(keys, { bg_color: colors.background });
    const keyStyle = { bg_color: colors.surfaceAlt, text_color: colors.text };
    part.style(keys, { ...keyStyle, text_font: 'typo:Body' }, 'items');
    // The keys that write no letter. LVGL's own grey suits no dark theme.
    const controls = {
      bg_color: colors.border,
      text_color: readableTextColor(theme, colors.border),
    };
    // LVGL marks these control keys as checked, which is how the style reaches them without
    // touching the letters.
    part.style(keys, controls, 'items', 'checked');
    part.bind('keys', 'root');
    // Builds one event that shows or hides the keyboard; its `value` is that visibility and hides
    // the text value of the same name.
    const keyboardAfter = (code: string, value: 'show' | 'hide') => ({
      code,
      actions: [{ type: 'set-general', target: keys, property: 'visible', value }],
    });
    // From the keys that end the typing. The text box keeps the focus, which it would have to get
    // for the linked keyboard to come back.
    part.events(
      keys,
      ['LV_EVENT_READY', 'LV_EVENT_CANCEL'].map((code) => keyboardAfter(code, 'hide')),
    );
    // Undoes the hiding above. A click comes with every tap, also when the box already has the
    // focus.
    part.events(textarea, [keyboardAfter('LV_EVENT_CLICKED', 'show')]);
    part.note('The keyboard is linked to the text box and fills the lower half of the screen.');
  },
});

/**
 * Drawn as the border and taken off both paddings, so the line of text stays centred if it
 * changes.
 */
const borderWidth = 2;
