/*
 * Draws a modal question: a backdrop over the whole box, a card centred on it, and in the card a
 * head, a wrapped message and one or two buttons. The card is a child of the backdrop, so the one
 * action that hides the backdrop closes the whole dialog. The card's height is added up from top
 * to bottom before the card is created, because its centred position depends on it. Later steps
 * reuse the same tops, so the sums and the drawing have to change together.
 */
import { z } from 'zod';
import { readableTextColor, statusColor, type StatusKind } from '../color.ts';
import { type DesignIcon, designIcons } from '../icons.ts';
import { ceilToGrid, centerOffset, exactCenterOffset, floorToGrid } from '../metrics.ts';
import { countLines, lineHeightFor } from '../text/text-size.ts';
import { iconParam, screenParam, statusParam } from './params.ts';
import { definePattern, PatternError } from './pattern.ts';
import { buttonStyles } from './pattern-builder.ts';

export const confirmDialog = definePattern({
  id: 'confirm_dialog',
  title: 'Confirm dialog',
  description:
    'Modal question over the whole screen: a dimmed backdrop and a centred card with a title, a message, a confirm and an optional cancel button. `kind` adds a round status icon and colours the confirm button: danger when something is deleted. The buttons hide the backdrop; confirm can open a screen instead. Insert it last, so that it lies above everything else. It is created visible: hide its root with widget_update (hidden true) until a button shows it.',
  params: z.strictObject({
    title: z.string().min(1).max(40).describe('The question or fact in a few words.'),
    message: z
      .string()
      .min(1)
      .max(200)
      .describe('What happens when the user confirms; it wraps onto several lines.'),
    confirm: z
      .string()
      .min(1)
      .max(20)
      .optional()
      .describe('Text of the confirm button (default "OK"); best the verb of the action.'),
    cancel: z
      .string()
      .max(20)
      .optional()
      .describe(
        'Text of the cancel button (default "Cancel"); empty for a dialog with the confirm button only.',
      ),
    confirmTarget: screenParam(
      'Screen (name or id) that the confirm button opens instead of closing the dialog.',
    ).optional(),
    kind: statusParam(
      'Adds a round status icon and colours the confirm button (default: neither).',
    ).optional(),
    icon: iconParam(
      'Icon of the badge, only with `kind` (default by kind: bell, ok or warning).',
    ).optional(),
  }),
  defaultBox: ({ width, height }) => ({ x: 0, y: 0, w: width, h: height }),
  build(ctx, params, box, part) {
    // Defaults replace only undefined. An empty `cancel` stays empty, and that is what leaves the
    // button out below.
    const { title, message, confirm = 'OK', cancel = 'Cancel', confirmTarget, kind } = params;
    const { theme, sizes, fontFiles, metrics } = ctx;
    const { colors, radius } = theme;
    const { margin, gap, touch } = metrics;
    const backdrop = part.panel('root', box, '#000000', { opa: 160 });
    // 70 % of the width, held between 200 and 440 px: 480 gives 336, 800 gives 440 and 240 gives
    // 200. The next line still keeps a margin on both sides of the display.
    const wanted = Math.min(440, Math.max(200, Math.round(0.7 * box.w)));
    const width = floorToGrid(Math.min(box.w - 2 * margin, wanted));
    const inner = width - 2 * margin;
    // Zero without a kind, so that the title alone sets the height of the head. A touch size of 40
    // gives 30, cut to 28.
    const badgeSide = kind ? floorToGrid(0.75 * touch) : 0;
    const titleSize = part.measure(title, 'Title');
    const headHeight = Math.max(titleSize.h, badgeSide);
    // Lines are counted for nine tenths of the real width, 280.8 of 312 px, which can reserve a
    // line more than the text needs now.
    const lines = countLines(message, {
      fontSize: sizes.Body,
      fontFile: fontFiles.Body,
      // A message may become longer.
      width: 0.9 * inner,
    });
    const messageHeight = ceilToGrid(lineHeightFor(sizes.Body) * lines);
    const messageTop = margin + headHeight + gap;
    const buttonTop = messageTop + messageHeight + margin;
    // With a head of 32 px and a message of 40 px: messageTop 12 + 32 + 8 = 52, buttonTop 52 + 40
    // + 12 = 104, height 104 + 40 + 12 = 156. On 272 px there is room for 248.
    const height = buttonTop + touch + margin;
    const room = box.h - 2 * margin;
    if (height > room) {
      throw new PatternError(
        `The dialog needs ${height}px of height but only ${room}px are available.`,
        'Shorten the message.',
      );
    }

    const parent = part.panel(
      'card',
      { x: centerOffset(box.w, width), y: centerOffset(box.h, height), w: width, h: height },
      colors.surface,
      { parent: backdrop, radius: radius.radius_lg },
    );
    let titleX = margin;
    if (kind) {
      const fill = statusColor(theme, kind);
      const at = { x: margin, y: margin };
      const badge = part.circle('badge', at, badgeSide, fill, { parent });
      // `icon` is read only here, so it has no effect without a kind.
      const icon = designIcons[params.icon ?? badgeIcons[kind]];
      const { w } = part.measure(icon, 'Body');
      const inside = { x: exactCenterOffset(badgeSide, w), middleOf: badgeSide };
      part.label('badge_icon', icon, inside, 'Body', readableTextColor(theme, fill), {
        parent: badge,
        align: 'CENTER',
      });
      titleX += badgeSide + gap;
    }
    const titleAt = { x: titleX, y: margin, middleOf: headHeight };
    // The title gives up what the badge and its gap take: with a 28 px badge, 312 - 36 = 276 px.
    const titleWidth = inner - (titleX - margin);
    part.label('title', title, titleAt, 'Title', colors.text, { parent, w: titleWidth });
    const text = part.widget(
      'message',
      'lv_label',
      { x: margin, y: messageTop, w: inner, h: messageHeight },
      { parent, properties: { text: message } },
    );
    // Side padding would narrow the lines and upset the count that the height rests on.
    part.style(text, {
      text_font: 'typo:Body',
      text_color: colors.textMuted,
      pad_left: 0,
      pad_right: 0,
    });

    // Shared by cancel and by a confirm button without a target.
    const hide = { type: 'set-general', target: backdrop, property: 'visible', value: 'hide' };
    const addButton = (alias: string, label: string, x: number, w: number, look: ButtonLook) => {
      const place = { x, y: buttonTop, w, h: touch };
      const ref = part.widget(alias, 'lv_btn', place, { parent, properties: { text: label } });
      part.style(ref, buttonStyles(look.fill, look.color, 'Body', radius.radius_md));
      part.events(ref, [{ code: 'LV_EVENT_CLICKED', actions: [look.action] }]);
    };
    let x = margin;
    if (cancel) {
      // Half of the room, cut to the grid; confirm takes the rest up to the margin. In a card of
      // 200 px with margin 8 and gap 4, cancel gets 88 and confirm 200 - 8 - 100 = 92 px. Without
      // cancel, x is still the margin and confirm fills the line.
      const w = floorToGrid((inner - gap) / 2);
      addButton('cancel', cancel, x, w, {
        fill: colors.surfaceAlt,
        color: colors.text,
        action: hide,
      });
      x += w + gap;
    }
    const fill = statusColor(theme, kind ?? 'info');
    // With a target the button only jumps: the backdrop is not hidden by it.
    addButton('confirm', confirm, x, width - margin - x, {
      fill,
      color: readableTextColor(theme, fill),
      action: confirmTarget ? { type: 'screen-jump', screen: confirmTarget } : hide,
    });
  },
});

/**
 * What differs between the two buttons; place, font and radius are the same for both.
 */
interface ButtonLook {
  readonly fill: string;
  readonly color: string;
  readonly action: Readonly<Record<string, unknown>>;
}

/**
 * Danger and warning share an icon here, so with the default icon only the colour tells them
 * apart.
 */
const badgeIcons = {
  info: 'bell',
  success: 'ok',
  warning: 'warning',
  danger: 'warning',
} as const satisfies Record<StatusKind, DesignIcon>;
