/*
 * Draws the strips that span the display: status bar, title bar, tab bar and alert banner. Each
 * pattern takes its default place from the metrics of the display, and its build first refuses a
 * box that is too low, then creates the root panel and hangs everything else on it. Positions
 * inside a bar therefore count from the bar's own corner, not from the display. Horizontal room is
 * shared out from the edges inwards, and what cannot fit ends in a PatternError that carries
 * advice.
 */
import { z } from 'zod';
import type { Box } from '../../model/geometry/box.ts';
import {
  preferredReadableColor,
  readableTextColor,
  statusColor,
  type StatusKind,
} from '../color.ts';
import { type DesignIcon, designIcons, iconLabel } from '../icons.ts';
import { exactCenterOffset, floorToGrid, type TypographyRole } from '../metrics.ts';
import { estimateTextWidth } from '../text/text-size.ts';
import { iconParam, screenParam, statusParam } from './params.ts';
import { definePattern, PatternError, requireRoom } from './pattern.ts';
import { buttonStyles, screenJumpEvent } from './pattern-builder.ts';

// What lies across the display: at its top, at its bottom, or under the title.

export const statusBar = definePattern({
  id: 'status_bar',
  title: 'Status bar',
  description:
    'Slim full-width strip at the top (y 0, above the title bar): small texts left and right, such as a product name and a clock, and status icons before the right text. Texts are not cut: keep them short.',
  params: z.strictObject({
    left: z.string().max(40).optional().describe('Text at the left, e.g. the product name.'),
    right: z.string().max(40).optional().describe('Text at the right, e.g. a clock.'),
    icons: z
      .array(iconParam('A status icon.'))
      .max(4)
      .optional()
      .describe('Up to 4 status icons before the right text.'),
  }),
  // With a rowHeight of 44 this is 26.4, cut to 24 by the grid.
  defaultBox: ({ width, metrics: { rowHeight } }) => ({
    x: 0,
    y: 0,
    w: width,
    h: floorToGrid(0.6 * rowHeight),
  }),
  build({ theme: { colors }, metrics: { margin, gap } }, { left, right, icons = [] }, box, part) {
    // The letters "Ag" stand for a full line of text. The height is compared before the panel
    // exists, whatever texts were given, even for an empty bar.
    refuseLowBar('status bar', box, part.measure('Ag', 'Caption').h);
    const parent = part.panel('root', box, colors.surface);
    const middleOf = box.h;
    // The right edge still free. It moves left with each text or icon placed, so the order of the
    // calls to placeBefore is the order on the display from right to left.
    let end = floorToGrid(box.w - margin);
    const placeBefore = (alias: string, text: string) => {
      const w = part.widthToGrow(text, 'Caption');
      const look = { parent, w, align: 'RIGHT' } as const;
      part.label(alias, text, { x: end - w, middleOf }, 'Caption', colors.textMuted, look);
      end -= w + gap;
    };
    if (right) placeBefore('right', right);
    // Reversed, so that the icons read from left to right as they were given. The aliases count
    // from the right: of two icons, the last one becomes icon0.
    icons.toReversed().forEach((icon, index) => placeBefore(`icon${index}`, designIcons[icon]));
    // The gap after the last placed item is already taken off `end`, so a left text that fills
    // this room still keeps its distance.
    const room = end - margin;
    // Without a left text only the leftmost item has to stay within the margin, and the gap taken
    // off after it is given back. With margin 12 and gap 8, an item that begins at x 8 leaves end
    // 0 and room -12; -8 + 12 makes 4 px missing.
    const missing = (left ? part.measure(left, 'Caption').w : -gap) - room;
    if (missing > 0) {
      throw new PatternError(
        `The texts and icons need ${box.w + missing}px but the status bar is ${box.w}px wide.`,
        'Use shorter texts, or fewer icons.',
      );
    }
    if (left) {
      const at = { x: margin, middleOf };
      part.label('left', left, at, 'Caption', colors.textMuted, { parent, w: room });
    }
  },
});

function refuseLowBar(name: string, box: Box, line: number): void {
  requireRoom(box, 'h', line, `A ${name} ${box.h}px high is too low for one line of text.`);
}

export const titleBar = definePattern({
  id: 'title_bar',
  title: 'Title bar',
  description:
    'Full-width header with the title of the screen, at the top by default. Optional: a round back button that jumps to another screen, and a round action button at the right end. Every screen but the home screen should have a way back.',
  params: z.strictObject({
    title: z.string().min(1).max(40).describe('The title of the screen.'),
    back: screenParam(
      'Screen (name or id) that the back button jumps to; without it there is no back button.',
    ).optional(),
    action: z
      .strictObject({
        icon: iconParam('Icon of the button.'),
        target: screenParam('Screen (name or id) that the button jumps to.').optional(),
      })
      .optional()
      .describe('Round icon button at the right end; without a target it does nothing yet.'),
  }),
  defaultBox: ({ width, metrics: { rowHeight } }) => ({ x: 0, y: 0, w: width, h: rowHeight }),
  build({ theme: { colors }, metrics }, { title, back, action }, box, part) {
    const { margin, gap, touch } = metrics;
    refuseLowBar('title bar', box, part.measure('Ag', 'Title').h);
    const parent = part.panel('root', box, colors.surface);
    // In a bar lower than the touch size the buttons shrink with it, so that they stay inside.
    // Only the line of text limits how low the bar may be.
    const side = Math.min(touch, box.h);
    // Centred to the pixel: a 40 px button in a 44 px bar stands at y 2. On the grid it would land
    // at 4 and touch the lower edge.
    const buttonAt = (x: number) => ({ x, y: exactCenterOffset(box.h, side), w: side, h: side });
    const look = { parent, fill: colors.surfaceAlt, font: 'Title' } as const;
    if (back) {
      const jump = { target: back, animation: 'move_right' };
      part.iconButton('back', 'left', buttonAt(margin), { ...look, ...jump });
    }
    if (action) {
      const jump = { target: action.target, animation: 'move_left' };
      const place = buttonAt(box.w - margin - side);
      part.iconButton('action', action.icon, place, { ...look, ...jump });
    }
    // Counts from either end of the bar: the left edge of the title after a back button, and the
    // room to keep free before an action button. With both on a 480 px bar the title gets 480 - 60
    // - 60 = 360 px.
    const besideButton = margin + side + gap;
    const x = back ? besideButton : margin;
    const room = box.w - x - (action ? besideButton : margin);
    const at = { x, middleOf: box.h };
    // All the room that there is: in another language the title may be longer.
    part.label('title', title, at, 'Title', colors.text, { parent, w: room });
  },
});

export const bottomNav = definePattern({
  id: 'bottom_nav',
  title: 'Bottom navigation',
  description:
    'Full-width tab bar at the bottom of the screen with 2 to 5 tabs, each a short word with an optional icon; the active tab has the accent colour and a mark on top. A tab with a target opens that screen. Put the same bar, with another `active`, on every top-level screen, and end the content above it.',
  params: z.strictObject({
    items: z
      .array(
        z.strictObject({
          label: z.string().min(1).max(12).describe('One short word.'),
          icon: iconParam('Icon before the label.').optional(),
          target: screenParam(
            'Screen (name or id) that the tab opens. All screens can have the same items: a tab does nothing on its own screen.',
          ).optional(),
        }),
      )
      .min(2)
      .max(5)
      .describe('The 2 to 5 tabs, from left to right.'),
    active: z
      .int()
      .min(0)
      .max(4)
      .optional()
      .describe('Index of the tab that this screen belongs to, from 0 (default 0).'),
  }),
  defaultBox: ({ width, height, metrics: { rowHeight } }) => ({
    x: 0,
    y: height - rowHeight,
    w: width,
    h: rowHeight,
  }),
  // The labels are tested against the tab width before anything is drawn; only then come the
  // panel, the tabs and the mark.
  build(ctx, { items, active = 0 }, box, part) {
    const { theme, metrics, sizes, fontFiles, screen } = ctx;
    const { touch } = metrics;
    const { colors } = theme;
    const complaint = `A tab bar ${box.h}px high leaves tabs under the ${touch}px touch size.`;
    // The mark takes its strip off the top, so the tabs themselves keep the full touch size. The
    // default rowHeight satisfies this in all three screen classes, in the compact one exactly: 32
    // + 4 = 36.
    requireRoom(box, 'h', touch + markHeight, complaint);
    // Rounded down to the grid; the last tab takes what is left over. Three tabs on 320 px are
    // 104, 104 and 112 px wide.
    const width = floorToGrid(box.w / items.length);
    const tabs = items.map((item) => ({ ...item, text: iconLabel(item.icon, item.label) }));
    // 12 px of each tab stay free of text. The test uses the common width, so the wider last tab
    // gets no credit for its extra pixels.
    const fits = (text: string, role: TypographyRole) =>
      estimateTextWidth(text, sizes[role], fontFiles[role]) + 12 <= width;
    // One font for the whole bar: a single label too wide for Body puts all tabs in Caption.
    const font = tabs.every(({ text }) => fits(text, 'Body')) ? 'Body' : 'Caption';
    // Finds something only when Caption was chosen and is still too wide, because Body is taken
    // only if every label fits.
    const tooWide = tabs.find(({ text }) => !fits(text, font));
    if (tooWide) {
      throw new PatternError(
        `"${tooWide.label}" does not fit in a tab (${width}px wide for ${tabs.length} tabs).`,
        'Use shorter tab labels, no icons, or fewer tabs.',
      );
    }
    const parent = part.panel('root', box, colors.surface);
    const activeColor = preferredReadableColor(theme, colors.primary, colors.surface);
    const last = tabs.length - 1;
    tabs.forEach(({ text, target }, index) => {
      // An index past the end marks the last tab: 4 with three tabs marks the third.
      const isActive = index === Math.min(active, last);
      const x = index * width;
      const w = index === last ? box.w - x : width;
      const place = { x, y: markHeight, w, h: box.h - markHeight };
      const tab = part.widget(`tab${index}`, 'lv_btn', place, { parent, properties: { text } });
      const color = isActive ? activeColor : colors.textMuted;
      part.style(tab, buttonStyles(colors.surface, color, font, 0));
      // The target may be an id or a name, so both are compared. A context without a screen
      // matches no target, and then each tab that has one gets its jump.
      const isHere = target === screen?.id || target === screen?.name;
      if (target && !isHere) part.events(tab, [screenJumpEvent(target)]);
      if (isActive) {
        // A sibling of the tab, in the strip above it that the tabs leave free.
        part.panel(`mark${index}`, { x, y: 0, w, h: markHeight }, colors.primary, { parent });
      }
    });
  },
});

/**
 * Height of the mark in px, and also the y at which the tabs begin.
 */
const markHeight = 4;

export const banner = definePattern({
  id: 'banner',
  title: 'Alert banner',
  description:
    'Rounded one-line message in a status colour with an icon in front, for alarms, notices and confirmations; directly under the title bar by default. One line only: a longer message ends in "...".',
  params: z.strictObject({
    message: z.string().min(1).max(120).describe('The message: one line, the fact first.'),
    kind: statusParam('Colour of the bar (default info, the accent colour).').optional(),
    icon: iconParam(
      'Icon before the message (default by kind: bell, ok, warning or close).',
    ).optional(),
  }),
  // Starts one margin below a title bar of default height: y 44 + 12 = 56 at 480 px, where the
  // free room of that bar begins too.
  defaultBox: ({ width, metrics: { margin, rowHeight } }) => ({
    x: margin,
    y: rowHeight + margin,
    w: width - 2 * margin,
    h: rowHeight,
  }),
  // Defaults are evaluated from left to right, so `kind` has to stand before `icon`, whose default
  // looks it up.
  build({ theme, metrics }, { message, kind = 'info', icon = bannerIcons[kind] }, box, part) {
    const { margin, gap } = metrics;
    refuseLowBar('banner', box, part.measure('Ag', 'Body').h);
    const fill = statusColor(theme, kind);
    const color = readableTextColor(theme, fill);
    const parent = part.panel('root', box, fill, { radius: theme.radius.radius_md });
    const iconAt = { x: margin, middleOf: box.h };
    const sign = part.label('icon', designIcons[icon], iconAt, 'Body', color, { parent });
    // Follows from the width of the icon as drawn. An icon 20 px wide in a 456 px banner puts the
    // text at 12 + 20 + 8 = 40 and leaves it 456 - 40 - 12 = 404 px.
    const x = margin + sign.w + gap;
    const w = box.w - x - margin;
    part.label('text', message, { x, middleOf: box.h }, 'Body', color, { parent, w });
  },
});

/**
 * `satisfies` makes a new StatusKind without an icon a type error here.
 */
const bannerIcons = {
  info: 'bell',
  success: 'ok',
  warning: 'warning',
  danger: 'close',
} as const satisfies Record<StatusKind, DesignIcon>;
