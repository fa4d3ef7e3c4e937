import type { ToolOperation } from '../../bridge/tool-operation.ts';
import type { Box, Point, Size } from '../../model/geometry/box.ts';
import { defaultFontMetrics } from '../../model/typographies/default-font-metrics.ts';
import type { WidgetType } from '../../model/widgets/widget-catalogue.ts';
import { isDark, preferredReadableColor, readableTextColor } from '../color.ts';
import { type DesignIcon, designIcons } from '../icons.ts';
import {
  ceilToGrid,
  centerOffset,
  type DesignContext,
  exactCenterOffset,
  floorToGrid,
  type TypographyRole,
} from '../metrics.ts';
import { estimateTextWidth, lineHeightFor, measureText, widthInFont } from '../text/text-size.ts';
import { PatternError } from './pattern.ts';

/** "$" and the alias of a widget: how later operations name it. */
export type WidgetRef = `$${string}`;

type Values = Readonly<Record<string, unknown>>;

interface Placed {
  readonly parent?: WidgetRef;
}

export interface PanelOptions extends Placed {
  readonly opa?: number;
  readonly radius?: number;
}

/** A text begins at a point, or stands in the middle of a row that begins at `y` and is so high. */
type LabelPlace = Point | { readonly x: number; readonly y?: number; readonly middleOf: number };

export interface LabelOptions extends Placed {
  /** A longer text ends in dots. */
  readonly w?: number;
  /** Where the text stands in a label that is wider than it. Absent: at the left. */
  readonly align?: 'CENTER' | 'RIGHT';
}

export interface ButtonOptions extends Placed {
  readonly fill: string;
  readonly font?: TypographyRole;
  readonly radius?: number;
  /** The screen that it opens. */
  readonly target?: string;
  readonly animation?: string;
}

export interface MeasuredWidget extends Size {
  readonly ref: WidgetRef;
}

/** Ties a text box to the keyboard that writes into it. */
export interface KeyboardLink {
  readonly keyboard: string;
  readonly textarea: string;
}

const maxOperations = 200;

/** Records the widgets of a part as the edits that a client could send itself. Touches no design. */
export class PatternBuilder {
  readonly ops: ToolOperation[] = [];
  readonly notes: string[] = [];
  readonly bindings: KeyboardLink[] = [];
  /** Where the widgets stand that lie in no other of the part. */
  readonly roots: Box[] = [];
  readonly #ctx: DesignContext;
  readonly #aliases = new Set<string>();

  constructor(ctx: DesignContext) {
    this.#ctx = ctx;
  }

  widget(
    alias: string,
    type: WidgetType,
    box: Box,
    { parent, properties }: Placed & { readonly properties?: Values } = {},
  ): WidgetRef {
    if (this.#aliases.has(alias)) throw new Error(`Duplicate pattern alias ${alias}`);
    this.#aliases.add(alias);
    if (!parent) this.roots.push(box);
    const { x, y, w, h } = box;
    const args = {
      type,
      x,
      y,
      w,
      h,
      ...(parent && { parentId: parent }),
      ...(properties && { properties }),
    };
    this.ops.push({ tool: 'widget_add', args, as: alias });
    return this.ref(alias);
  }

  style(id: WidgetRef, styles: Values, part?: string, state?: string): void {
    const args = { id, styles, ...(part && { part }), ...(state && { state }) };
    this.ops.push({ tool: 'widget_set_style', args });
  }

  update(id: WidgetRef, changes: Values): void {
    this.ops.push({ tool: 'widget_update', args: { id, ...changes } });
  }

  events(id: WidgetRef, add: readonly Values[]): void {
    this.ops.push({ tool: 'widget_set_events', args: { id, add } });
  }

  panel(
    alias: string,
    box: Box,
    color: string,
    { parent, opa, radius = 0 }: PanelOptions = {},
  ): WidgetRef {
    const ref = this.widget(alias, 'lv_obj', box, { parent });
    const opacity = opa !== undefined && { bg_opa: opa };
    this.style(ref, { bg_color: color, ...opacity, border_width: 0, radius });
    return ref;
  }

  /** A panel that nobody sees, to hold others. */
  group(alias: string, box: Box, options: Placed = {}): WidgetRef {
    return this.panel(alias, box, this.#ctx.theme.colors.background, { ...options, opa: 0 });
  }

  circle(
    alias: string,
    at: Point,
    size: number,
    color: string,
    options: PanelOptions = {},
  ): WidgetRef {
    const box = { x: at.x, y: at.y, w: size, h: size };
    return this.panel(alias, box, color, { ...options, radius: Math.floor(size / 2) });
  }

  measure(text: string, role: TypographyRole): Size {
    return measureText(this.#ctx, text, role);
  }

  /** Wide enough for the next longer number as well: for 100 after 58, or 10:00 after 9:41. */
  widthToGrow(text: string, role: TypographyRole): number {
    const { sizes, fontFiles } = this.#ctx;
    // An hour has no third digit.
    const longer = text.replace(
      /^(\D*)(?!\d\d:)(\d+)/,
      (_, before: string, digits: string) => `${before}1${'0'.repeat(digits.length)}`,
    );
    const width = widthInFont(longer, sizes[role], fontFiles[role]);
    return Math.max(this.measure(text, role).w, ceilToGrid(width));
  }

  /** How far down a line begins that stands in the middle of a row or a box. */
  lineOffset(height: number, role: TypographyRole): number {
    return Math.round((height - this.#lineHeight(role)) / 2);
  }

  #lineHeight(role: TypographyRole): number {
    const size = this.#ctx.sizes[role];
    return defaultFontMetrics(this.#ctx.fontFiles[role], size)?.lineHeight ?? lineHeightFor(size);
  }

  /** Where a label begins whose line stands in the middle, and what keeps the line from its top. */
  #inMiddle(height: number, labelHeight: number, role: TypographyRole) {
    const lineStart = Math.max(0, this.lineOffset(height, role));
    const offset = Math.min(centerOffset(height, labelHeight), floorToGrid(lineStart));
    // LVGL draws the line at the label's top. The grid often has no place for that in the middle.
    return { offset, padding: lineStart - offset };
  }

  label(
    alias: string,
    text: string,
    at: LabelPlace,
    role: TypographyRole,
    color: string,
    { parent, w, align }: LabelOptions = {},
  ): MeasuredWidget {
    const { sizes, fontFiles } = this.#ctx;
    const measured = this.measure(text, role);
    const { offset, padding } =
      'middleOf' in at ? this.#inMiddle(at.middleOf, measured.h, role) : { offset: 0, padding: 0 };
    const h = Math.max(measured.h, ceilToGrid(padding + this.#lineHeight(role)));
    const box = { x: at.x, y: (at.y ?? 0) + offset, w: w ?? measured.w, h };
    if (box.w <= 0) {
      throw new PatternError(
        `There is no room for "${text}" beside the other texts.`,
        'Use shorter texts, or a wider box.',
      );
    }
    const ref = this.widget(alias, 'lv_label', box, { parent, properties: { text } });
    this.style(ref, {
      text_font: `typo:${role}`,
      text_color: color,
      pad_left: 0,
      pad_right: 0,
      ...(padding > 0 && { pad_top: padding }),
      ...(align && { text_align: align }),
    });
    if (w !== undefined && measured.w > w) {
      // LVGL never puts dots in place of all letters: it would break such a text into lines.
      const isShort = [...text].length <= 3;
      if (widthInFont(text, sizes[role], fontFiles[role]) > w) {
        this.note(`"${text}" is cut off: it needs about ${measured.w}px and has ${w}px.`);
      }
      this.update(ref, { properties: { long_mode: isShort ? 'CLIP' : 'DOT' } });
    }
    return { ref, w: box.w, h: box.h };
  }

  /** In the accent, as long as that can be seen on its ground. */
  icon(
    alias: string,
    icon: DesignIcon,
    at: LabelPlace,
    ground: string,
    options?: LabelOptions,
  ): MeasuredWidget {
    const { theme } = this.#ctx;
    const color = preferredReadableColor(theme, theme.colors.primary, ground);
    return this.label(alias, designIcons[icon], at, 'Body', color, options);
  }

  /** A text that is too wide for its button in a larger font gets that of other texts. */
  button(alias: string, text: string, box: Box, options: ButtonOptions): WidgetRef {
    const { theme, sizes, fontFiles } = this.#ctx;
    const { parent, fill, radius = theme.radius.radius_md, target } = options;
    const widthIn = (role: TypographyRole) =>
      estimateTextWidth(text, sizes[role], fontFiles[role]) + 8;
    const font = options.font && widthIn(options.font) <= box.w ? options.font : 'Body';
    const needed = widthIn(font);
    if (needed > box.w) {
      throw new PatternError(
        `The text "${text}" needs about ${ceilToGrid(needed)}px but its button is only ${box.w}px wide.`,
        'Use a shorter label, or fewer buttons / tabs.',
      );
    }
    const ref = this.widget(alias, 'lv_btn', box, { parent, properties: { text } });
    this.style(ref, buttonStyles(fill, readableTextColor(theme, fill), font, radius));
    if (target) this.events(ref, [screenJumpEvent(target, options.animation)]);
    return ref;
  }

  iconButton(alias: string, icon: DesignIcon, box: Box, options: ButtonOptions): WidgetRef {
    const radius = Math.floor(Math.min(box.w, box.h) / 2);
    return this.button(alias, designIcons[icon], box, { ...options, radius });
  }

  /** A small text in a pill. */
  badge(
    alias: string,
    text: string,
    at: Point,
    {
      parent,
      solid = false,
      accent,
    }: Placed & { readonly solid?: boolean; readonly accent: string },
  ): MeasuredWidget {
    const { theme } = this.#ctx;
    const measured = this.measure(text, 'Caption');
    const { w, h } = badgeSize(this.#ctx, text);
    const fill = solid ? accent : theme.colors.surfaceAlt;
    const ref = this.panel(alias, { ...at, w, h }, fill, { parent, radius: Math.floor(h / 2) });
    const color = solid
      ? readableTextColor(theme, fill)
      : preferredReadableColor(theme, accent, fill);
    const inside = { x: exactCenterOffset(w, measured.w), middleOf: h };
    this.label(`${alias}_text`, text, inside, 'Caption', color, {
      parent: ref,
      w: measured.w,
      align: 'CENTER',
    });
    return { ref, w, h };
  }

  /** Its knob stands out on all sides. What holds it without room for that needs `showOverflow`. */
  slider(
    alias: string,
    box: Box,
    value: number,
    { parent, track, fill, knob = fill }: Placed & SliderColors,
  ): WidgetRef {
    const ref = this.widget(alias, 'lv_slider', box, { parent, properties: { value } });
    // LVGL's own opacity hides the track on a light ground.
    this.style(ref, { bg_color: track, bg_opa: 255, radius: box.h, border_width: 0 });
    this.style(ref, { bg_color: fill, radius: box.h, border_width: 0 }, 'indicator');
    this.style(ref, { bg_color: knob, border_width: 0 }, 'knob');
    return ref;
  }

  /** What stands out of this widget is drawn as well, as far as the knob of a slider does. */
  showOverflow(ref: WidgetRef): void {
    this.update(ref, { flags: ['overflow_visible'] });
    // LVGL 9 draws nothing further out than the widget's own shadow. This one can't be seen: its
    // colour, a bit lighter than what lies below, makes up for what LVGL rounds down when it mixes.
    const { background, border } = this.#ctx.theme.colors;
    const shadow = { shadow_width: 1, shadow_spread: 14, shadow_opa: 3 };
    this.style(ref, { ...shadow, shadow_color: isDark(background) ? border : '#FFFFFF' });
  }

  /** Tells the client what was left out, or a limit that it must know. */
  note(text: string): void {
    if (!this.notes.includes(text)) this.notes.push(text);
  }

  ref(alias: string): WidgetRef {
    return `$${alias}`;
  }

  bind(keyboard: string, textarea: string): void {
    this.bindings.push({ keyboard, textarea });
  }

  finish(): readonly ToolOperation[] {
    const count = this.ops.length;
    if (count <= maxOperations) return this.ops;
    throw new PatternError(
      `The pattern needs ${count} operations, more than the limit of ${maxOperations}.`,
      'Use fewer items.',
    );
  }
}

interface SliderColors {
  readonly track: string;
  readonly fill: string;
  readonly knob?: string;
}

/** Flat: a shadow would be cut off by the bars and rows that buttons fill. */
export function buttonStyles(
  fill: string,
  color: string,
  font: TypographyRole,
  radius: number,
): Values {
  return {
    bg_color: fill,
    text_color: color,
    text_font: `typo:${font}`,
    radius,
    border_width: 0,
    shadow_width: 0,
  };
}

export const iconLeftOut = 'Left out an icon: it would leave no room for the text beside it.';

/**
 * How wide the right one of two texts on a line may be. They share what is free by their lengths, as
 * other languages and readings need more room.
 */
export function shareOfRight(room: number, left: number, right: number): number {
  const free = Math.max(0, room - left - right);
  return right + floorToGrid((free * right) / (left + right));
}

/** Whether a width shows a text, or at least some letters of it before the dots. */
export function isReadable(
  ctx: DesignContext,
  text: string,
  role: TypographyRole,
  width: number,
): boolean {
  return width >= Math.min(measureText(ctx, text, role).w, 3 * ctx.sizes[role]);
}

export function badgeSize(ctx: DesignContext, text: string): Size {
  const { w, h } = measureText(ctx, text, 'Caption');
  return { w: ceilToGrid(w + 16), h: ceilToGrid(h + 4) };
}

/** Whoever comes back to the old screen finds it as it was left. */
export function screenJumpEvent(screen: string, animation = 'none'): Values {
  const jump = { type: 'screen-jump', screen, animation, autoDelete: false };
  return { code: 'LV_EVENT_CLICKED', actions: [jump] };
}
