import { ownValue } from '../../../../base/own-value.ts';
import type { Box } from '../../../../model/geometry/box.ts';
import {
  presetFontFileName,
  presetFonts,
  resolvePresetAlias,
} from '../../../../model/typographies/preset-fonts.ts';
import type { WidgetType } from '../../../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import { ceilToGrid } from '../../../metrics.ts';
import { isCjkText, lineHeightFor } from '../../../text/text-size.ts';
import { missingGlyphs, withSymbols } from '../../device/glyphs.ts';
import { shareOnLeft, type ShownText, shownTexts, widestLine } from '../../device/shown-texts.ts';
import type { LintContext } from '../lint-context.ts';
import { placeFix, placeOfHeight } from './place-fix.ts';
import type { PlacedText, PlacedWidget, TextRule } from './rule.ts';
import { leastAir, longModeOf, neededRoom } from './text-room.ts';

// Whether texts can be read.

/** Absent: the rules for texts have nothing to say of this widget. */
export function textOf(placed: PlacedWidget, context: LintContext): PlacedText | undefined {
  const { widget } = placed;
  if (!textTypes.includes(widget.type)) return undefined;
  const [first, ...others] = shownTexts(widget, context);
  return first && { ...placed, versions: [first, ...others] };
}

const textTypes: readonly string[] = ['lv_label', 'lv_btn', 'lv_checkbox'] satisfies WidgetType[];

/** Told of the text that needs the most room. The repair is one for all. */
export const textFit: TextRule = (placed, context) => {
  const { widget, versions } = placed;
  const longMode = longModeOf(widget) ?? '';
  if (modesThatScroll.includes(longMode)) return undefined;
  // Who has a text cut has seen it, but not its translations, or what events set.
  const isSeen = ({ language, setBy }: ShownText) =>
    modesThatCut.includes(longMode) && !language && !setBy;
  const misfits = versions
    .flatMap((version) => misfitOf(placed, version, context) ?? [])
    .filter((each) => each.brokenWord || !each.isCut || !isSeen(each.version))
    .sort((a, b) => b.neededWidth - a.neededWidth);
  const [worst, ...others] = misfits;
  if (!worst) return undefined;

  const { version, lines, height, singleLineWidth, brokenWord } = worst;
  const text = version.setBy ? 'the text' : `"${shortened(version.text)}"`;
  const occasions = others.map((each) => occasionOf(each.version)).join(', ');
  const fitting = roomierPlace(placed, misfits, context);
  return {
    severity: 'warning',
    message: `${subjectOf(widget, version)}: ${text} at ${version.font.size}px ${worst.need} but the widget is ${widget.w}x${widget.h}px.${occasions && ` It is too long ${occasions} as well.`}`,
    hint: waysToFit(placed, worst, context),
    details: { estimatedLines: lines, neededHeight: height, singleLineWidth, brokenWord },
    ...(fitting && { fix: placeFix(widget, fitting) }),
  };
};

const modesThatScroll: readonly string[] = ['SCROLL', 'SCROLL_CIRCULAR'];
const modesThatCut: readonly string[] = ['DOT', 'CLIP'];

type Misfit = NonNullable<ReturnType<typeof misfitOf>>;

/** Absent for a text that can be read as it was meant. */
function misfitOf(placed: PlacedWidget, version: ShownText, context: LintContext) {
  if (!version.text.trim()) return undefined;
  const room = neededRoom(placed, version, context);
  const { lines, height, singleLineWidth, isTooHigh, isCutOff, brokenWord } = room;
  const isCut = isTooHigh || isCutOff;
  const misfit = (neededWidth: number, need: string) => {
    return { ...room, version, isCut, neededWidth, need };
  };
  if (isTooHigh) {
    const need = `needs about ${lines} line${lines > 1 ? 's' : ''} (${height}px high)`;
    return misfit(singleLineWidth, need);
  }
  const ofWidth = (width: number, otherwise: string) =>
    misfit(width, `needs ${width}px of width, ${otherwise},`);
  if (isCutOff) return ofWidth(singleLineWidth, 'as it does not wrap');
  if (brokenWord) {
    const ofWord = widestLine(placed.widget, { ...version, text: brokenWord });
    const around = singleLineWidth - widestLine(placed.widget, version);
    return ofWidth(ofWord + around, 'or a word breaks in the middle');
  }
  if (room.isShifted) return ofWidth(singleLineWidth, 'as its padding moves it to one side');
  if (room.isIconAlone) return ofWidth(singleLineWidth, 'or its icon gets a line of its own');
  if (!room.touchesEdges) return undefined;
  return ofWidth(singleLineWidth + 2 * leastAir, 'or it touches the edges');
}

/**
 * Where the widget has room for all of its texts, if it can grow that far. Texts with line feeds are
 * left to the client.
 */
function roomierPlace(
  placed: PlacedText,
  misfits: readonly Misfit[],
  context: LintContext,
): Box | undefined {
  const { widget, place } = placed;
  const { isScreen, room } = place;
  const { x, w } = widget;
  if (misfits.some((each) => /[\r\n]/.test(each.version.text))) return undefined;
  const needsWidth = misfits.some(
    (each) => each.lines > 1 || each.isCutOff || each.isShifted || each.touchesEdges,
  );
  const neededWidth = Math.max(...misfits.map((each) => each.neededWidth));
  const fittingWidth = needsWidth ? ceilToGrid(roomyWidth(widget, neededWidth)) : w;
  // Its text keeps its edge, or its middle.
  const fittingX = x - Math.round(shareOnLeft(widget) * (fittingWidth - w));
  // In a card it keeps its distance to the edge.
  const edge = isScreen ? 0 : Math.min(context.limits.edge, x, room.w - x - w);
  if (fittingX < edge || fittingX + fittingWidth > room.w - edge) return undefined;

  const widened = { ...placed, widget: { ...widget, w: fittingWidth } };
  const heights = misfits.map(({ version }) => fittingHeight(widened, version, context));
  const { y, h } = placeOfHeight(placed, Math.max(...heights));
  return y + h <= room.h ? { x: fittingX, y, w: fittingWidth, h } : undefined;
}

/** The least height at which the text isn't cut off. Infinity: the display is too low for that. */
function fittingHeight(placed: PlacedWidget, version: ShownText, context: LintContext): number {
  const { widget } = placed;
  const isTooLow = (h: number) =>
    neededRoom({ ...placed, widget: { ...widget, h } }, version, context).isTooHigh;
  if (!isTooLow(widget.h)) return widget.h;
  let height = ceilToGrid(Math.max(widget.h + 1, lineHeightFor(version.font.size)));
  while (height <= context.height && isTooLow(height)) height += 4;
  return height <= context.height ? height : Infinity;
}

/** With a little air around the text, and more on a button. */
const roomyWidth = ({ type }: WidgetNode, neededWidth: number) =>
  neededWidth + (type === 'lv_btn' ? 12 : 4);

function waysToFit(placed: PlacedText, misfit: Misfit, context: LintContext): string {
  const { widget, versions } = placed;
  const { lines, isTooHigh, isCut, isCutOff, brokenWord, version } = misfit;
  if (isTooHigh && lines === 1) {
    const height = fittingHeight(placed, version, context);
    const way = Number.isFinite(height) ? `Make it ${height}px high` : 'Give it less padding';
    return `${way}, or use a smaller typography.`;
  }
  const modeKey = (isCut || brokenWord) && ownValue(textModeKeys, widget.type);
  const modes = versions.length > 1 || brokenWord ? 'SCROLL' : 'DOT / SCROLL';
  const width = roomyWidth(widget, misfit.neededWidth);
  const ways = [
    // A text with line feeds may be wide enough.
    ...(width > widget.w ? [`widen it to about ${width}px`] : []),
    ...(isTooHigh && !isCutOff ? ['make it taller'] : []),
    'shorten the text',
    'use a smaller typography',
    ...(modeKey ? [`set ${modeKey} to ${modes}`] : []),
  ];
  const hint = `${ways.slice(0, -1).join(', ')}, or ${ways.at(-1)}.`;
  return hint.charAt(0).toUpperCase() + hint.slice(1);
}

/** The properties that say what becomes of a long text. A checkbox has none. */
const textModeKeys: Readonly<Record<string, string>> = {
  lv_label: 'long_mode',
  lv_btn: 'text_mode',
} satisfies Partial<Record<WidgetType, string>>;

/** The widget, and where and when it shows the text that a rule complains of. */
function subjectOf({ varName }: WidgetNode, { text, language, setBy }: ShownText): string {
  const event = setBy ? ` (when ${setBy} sets "${shortened(text)}")` : '';
  return `${varName}${language ? ` in language "${language}"` : ''}${event}`;
}

const shortened = (text: string) => (text.length > 30 ? `${text.slice(0, 30)}…` : text);

function occasionOf({ text, language, setBy }: ShownText): string {
  if (setBy) return `when ${setBy} sets "${shortened(text)}"`;
  return language ? `in "${language}"` : 'at first';
}

export const cjkFont: TextRule<'cjk-font'> = ({ widget, versions }) => {
  for (const version of versions) {
    const missing = missingGlyphs(version.text, version.font).filter(isCjkText);
    if (missing.length === 0) continue;
    return {
      severity: 'warning',
      message: `${subjectOf(widget, version)} has Chinese / Japanese / Korean text but uses ${resolvePresetAlias(version.font.fontFile)}, which has no such glyphs (empty boxes).`,
      hint: otherFont(version, 'a CJK font'),
    };
  }
  return undefined;
};

export const glyph: TextRule = ({ widget, versions }) => {
  for (const version of versions) {
    const { text, font, setBy } = version;
    const missing = missingGlyphs(text, font).filter((char) => !isCjkText(char));
    if (missing.length === 0) continue;
    const shown = missing.map((char) => `"${char}" (U+${hexCodePoint(char)})`);
    // A text that comes from the translations or an event is changed there.
    const isOwn = !widget.textKeys?.text && !setBy;
    const changed = isOwn ? withSymbols(text, missing) : undefined;
    return {
      severity: 'warning',
      message: `${subjectOf(widget, version)}: the font ${presetFontFileName(font.fontFile)} has no glyph for ${shown.join(', ')}; the device shows an empty box there.`,
      hint: missing.some((char) => /\p{L}/u.test(char))
        ? otherFont(version, 'another one')
        : 'Use the LVGL built-in icons instead (every generated font has them), e.g. play \\uF04B, pause \\uF04C, previous \\uF048, next \\uF051, settings \\uF013, home \\uF015, ok \\uF00C, close \\uF00D; the list is in the design-recipes resource.',
      details: { missing },
      ...(changed !== undefined && {
        fix: { tool: 'widget_update', args: { id: widget.id, properties: { text: changed } } },
      }),
    };
  }
  return undefined;
};

/** Names a font that the tool ships and that has all of the text, if there is one. */
function otherFont({ text, font }: ShownText, imported: string): string {
  const other = presetFonts.find(
    ({ value }) => missingGlyphs(text, { ...font, fontFile: value }).length === 0,
  );
  return other
    ? `Set the typography it uses to ${other.value} with typography_set, or import ${imported} with font_import.`
    : `Import ${imported} with font_import for the typography it uses.`;
}

function hexCodePoint(char: string): string {
  return (char.codePointAt(0) ?? 0).toString(16).toUpperCase();
}
