/*
 * Turns a widget into a record of its text and font, and judges from that record whether the text
 * can be read. The lookup comes first and gives undefined for widgets without a text to judge. The
 * rules then take the record one at a time, share no state, and answer with one warning or with
 * undefined. Where a single tool call would settle the matter, such as another colour, a larger
 * box or replaced characters, the warning carries that call along.
 */
import {
  defaultPresetFont,
  isPresetFont,
  presetFontFileName,
  resolvePresetAlias,
} from '../../../model/typographies/preset-fonts.ts';
import type { WidgetType } from '../../../model/widgets/widget-catalogue.ts';
import { contrastRatio } from '../../color.ts';
import { ceilToGrid } from '../../metrics.ts';
import {
  countLines,
  estimateTextWidth,
  isCjkText,
  letterWidthOf,
  lineHeightFor,
  widthInDefaultFont,
} from '../../text/text-size.ts';
import { missingGlyphs, withSymbols } from '../glyphs.ts';
import { groundOf } from '../ground-of.ts';
import { fillColor, mainColor, mainStyle } from '../main-style.ts';
import {
  type LintContext,
  placeFix,
  type PlacedText,
  type PlacedWidget,
  type TextRule,
} from './rule.ts';

// Whether texts can be read.

/** Absent: the rules for texts have nothing to say of this widget. */
export function textOf(
  { widget, place, siblings, index }: PlacedWidget,
  { fontOf }: LintContext,
): PlacedText | undefined {
  const { type, properties } = widget;
  const { text } = properties;
  // Other widget types, a text that is not a string and an empty text all end here, so the rules
  // can rely on a text with at least one character.
  if (!textTypes.includes(type) || typeof text !== 'string' || text === '') return undefined;
  // A widget that sets no font for its main part passes undefined on to fontOf.
  return { widget, place, siblings, index, text, font: fontOf(mainStyle(widget, 'text_font')) };
}

/**
 * The check with satisfies catches a misspelt type when compiling, while the wider declared type
 * lets includes take whatever type a widget has.
 */
const textTypes: readonly string[] = ['lv_label', 'lv_btn', 'lv_checkbox'] satisfies WidgetType[];

/**
 * Compares the text colour with the colour behind it, and stays silent as soon as one of the two
 * is unknown, since a guess could raise false warnings.
 */
export const contrast: TextRule = (placed, context) => {
  const { widget, font } = placed;
  // The widget's own colour counts before the one it inherits. For a button without its own colour
  // this stays undefined, which ends the rule.
  const textColor = mainColor(widget, 'text_color') ?? inheritedColor(placed);
  const background = textColor && colorBehind(placed);
  if (!background) return undefined;
  const ratio = contrastRatio(textColor, background);
  // Large letters can be read sooner.
  const required = font.size >= 24 ? 3 : 4.5;
  if (ratio >= required) return undefined;

  const { colors } = context.theme ?? {};
  // Theme colours are tried before white and black, so the suggestion keeps to the project's
  // palette if one of them reaches the required ratio on this background.
  const themeColors = colors ? [colors.text, colors.textMuted, colors.onPrimary] : [];
  const readable = [...themeColors, '#FFFFFF', '#000000'].find(
    (color) => contrastRatio(color, background) >= required,
  );
  // Rounded down: "4.5:1, below 4.5:1" would say nothing.
  const shownRatio = (Math.floor(ratio * 10) / 10).toFixed(1);
  // The message and the details round differently: a ratio of 4.47 reads 4.4 in the message and
  // stays 4.47 in the details.
  return {
    severity: 'warning',
    message: `${widget.varName}: text ${textColor} on ${background} has contrast ${shownRatio}:1, below ${required}:1.`,
    hint: 'Use a lighter or darker text color; theme tokens (theme_apply) already meet the ratio.',
    details: { ratio: Math.round(ratio * 100) / 100, required, textColor, background },
    ...(readable && {
      fix: {
        tool: 'widget_set_style',
        args: { id: widget.id, styles: { text_color: readable } },
      },
    }),
  };
};

/**
 * The widget's own fill hides what lies below, so the ground is asked for only when there is no
 * such fill.
 */
function colorBehind(placed: PlacedWidget): string | undefined {
  const { widget } = placed;
  // A button that sets no colour has that of LVGL's theme.
  return fillColor(widget) ?? (widget.type === 'lv_btn' ? undefined : groundOf(placed));
}

/**
 * A button does not take the text colour of its surroundings here, so without a colour of its own
 * it has none that could be judged.
 */
function inheritedColor({ widget, place }: PlacedWidget): string | undefined {
  return widget.type === 'lv_btn' ? undefined : place.textColor;
}

/**
 * Estimates the lines that the text takes at the widget's width and compares their height with the
 * widget's. Text that is too wide for a widget other than a label is reported even if the height
 * would do.
 */
export const textFit: TextRule = ({ widget, place: { room }, text, font: { size, fontFile } }) => {
  const { varName, x, y, w, h, properties } = widget;
  const letterWidth = letterWidthOf(fontFile);
  const longMode = String(properties.long_mode ?? properties.text_mode ?? 'WRAP');
  // In these modes the text is not expected to wrap, so its estimated line count says nothing
  // about the height.
  if (modesThatCut.includes(longMode)) return undefined;

  const inset = textInset(widget, size);
  // Kept at 1 or more, as the inset can be larger than a narrow widget.
  const available = Math.max(1, w - inset);
  const textLines = text.split('\n');
  const widest = Math.max(...textLines.map((line) => estimateTextWidth(line, size, letterWidth)));
  // If the widest line fits, only the line breaks in the text itself count; otherwise the wrapped
  // lines are counted.
  const lines =
    widest <= available ? textLines.length : countLines(text, size, available, letterWidth);
  const needed = lines * lineHeightFor(size);
  // Only labels break their lines: a higher button cuts its text off all the same.
  const isCutOff =
    widget.type !== 'lv_label' &&
    widest > w &&
    textLines.some((line) => widthInDefaultFont(line, size) > w);
  // One pixel of excess height is tolerated: in a widget 20px high, a text that needs 21px passes
  // and one that needs 22px does not.
  if (needed <= h + 1 && !isCutOff) return undefined;

  // An estimate of 91.2px with an inset of 8px gives 92 + 8 = 100px, and the hint then advises
  // 104px.
  const singleLineWidth = Math.ceil(widest) + inset;
  const shownText = text.length > 30 ? `${text.slice(0, 30)}…` : text;
  // Widens the widget until a wrapped text fits on one line. The height is never reduced, only
  // raised to one line where it is lower.
  const fitting = {
    w: lines > 1 ? ceilToGrid(singleLineWidth + 4) : w,
    h: Math.max(h, ceilToGrid(lineHeightFor(size))),
  };
  // The new size is meant for one line, so a text with its own line breaks gets no suggestion, nor
  // does a widget that would grow past the room around it.
  const canGrow = textLines.length === 1 && x + fitting.w <= room.w && y + fitting.h <= room.h;
  const need =
    needed > h + 1
      ? `about ${lines} line${lines > 1 ? 's' : ''} (${needed}px high)`
      : `${singleLineWidth}px of width, as it does not wrap,`;
  return {
    severity: 'warning',
    message: `${varName}: "${shownText}" at ${size}px needs ${need} but the widget is ${w}x${h}px.`,
    hint: `Widen it to about ${singleLineWidth + 4}px, make it taller, shorten the text, use a smaller typography, or set long_mode to DOT / SCROLL.`,
    details: { estimatedLines: lines, neededHeight: needed, singleLineWidth },
    ...(canGrow && { fix: placeFix(widget, fitting) }),
  };
};

const modesThatCut: readonly string[] = ['SCROLL', 'SCROLL_CIRCULAR', 'DOT', 'CLIP'];

/** What the widget keeps of its width for itself. */
function textInset(widget: PlacedText['widget'], fontSize: number): number {
  if (widget.type === 'lv_btn') return 8;
  if (widget.type === 'lv_checkbox') return fontSize + 8;
  // Paddings that are unset or not numbers count as 0: a pad_left of 10 alone gives an inset of
  // 10.
  const pads = [mainStyle(widget, 'pad_left'), mainStyle(widget, 'pad_right')];
  return pads.reduce<number>((sum, pad) => sum + (typeof pad === 'number' ? pad : 0), 0);
}

/**
 * The alias is resolved first, so that the comparison with the default font also works for a font
 * given by its alias. Fonts that are no presets are passed over, as are texts in the default one.
 */
export const cjkFont: TextRule = ({ widget, text, font }) => {
  const fontFile = resolvePresetAlias(font.fontFile);
  if (!isPresetFont(fontFile) || fontFile === defaultPresetFont || !isCjkText(text)) {
    return undefined;
  }
  return {
    severity: 'warning',
    message: `${widget.varName} has Chinese / Japanese / Korean text but uses ${fontFile}, which has no such glyphs (empty boxes).`,
    hint: `Set the typography it uses to ${defaultPresetFont} with typography_set, or import a CJK font with font_import.`,
  };
};

/**
 * Fonts without a preset file name are not checked. The suggested text is added only if
 * withSymbols returns one.
 */
export const glyph: TextRule = ({ widget, text, font }) => {
  const fileName = presetFontFileName(font.fontFile);
  const missing = fileName ? missingGlyphs(text, fileName) : [];
  if (missing.length === 0) return undefined;
  const shown = missing.map((char) => `"${char}" (U+${hexCodePoint(char)})`);
  const changed = withSymbols(text, missing);
  return {
    severity: 'warning',
    message: `${widget.varName}: the font ${fileName} has no glyph for ${shown.join(', ')}; the device shows an empty box there.`,
    hint: 'Use the LVGL built-in icons instead (every generated font has them), e.g. play \\uF04B, pause \\uF04C, previous \\uF048, next \\uF051, settings \\uF013, home \\uF015, ok \\uF00C, close \\uF00D; the list is in the design-recipes resource.',
    details: { missing },
    ...(changed !== undefined && {
      fix: { tool: 'widget_update', args: { id: widget.id, properties: { text: changed } } },
    }),
  };
};

/**
 * Reads whole code points, so a character stored as two UTF-16 units still gives one number: 😀
 * becomes 1F600.
 */
function hexCodePoint(char: string): string {
  return (char.codePointAt(0) ?? 0).toString(16).toUpperCase();
}
