import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { StyleChange, StyleValue } from '../../../model/styles/style-change.ts';
import {
  canvasTextSize,
  exceedsBuiltinFont,
  fontOfSize,
} from '../../../model/typographies/builtin-font.ts';
import { defaultTypographyId } from '../../../model/typographies/default-typography.ts';
import {
  isVectorFont,
  resolveFontFile,
  resolveFontSize,
} from '../../../model/typographies/font-spec.ts';
import { toTypographyRef } from '../../../model/typographies/typography-ref.ts';
import type { SpanItem } from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { toNumber } from '../styles/numbers.ts';
import { partState, type ShownState } from '../styles/part-states.ts';
import { styleValueForState } from '../styles/style-values.ts';
import { isFontLost, withFoundFonts } from './found-fonts.ts';
import { type FontFace, fontMetricsKey, type LineMetrics } from './line-metrics.ts';

/** How the texts of one part are drawn. Measures are in px. */
export interface PartFont extends LineMetrics {
  readonly size: number;
  /** The product draws it itself. */
  readonly isVector?: boolean;
  /** The name of the font face, once the page has loaded it. */
  readonly face?: string;
}

/**
 * By part, for parts with a font of their own and main; by `spanFontName`, `canvasFontName` and
 * `themeFontName`; by `defaultFontName` where the shown state has another font.
 */
export type PartFonts = Readonly<Record<string, PartFont>>;

/** The metrics keys of the same fonts: each tells the font file and the size. */
export function partFontKeys(
  widget: WidgetNode,
  changes: readonly StyleChange[],
  shown: ShownState,
  project: ProjectDocument,
  language: string,
): Readonly<Record<string, string>> {
  const own = (property: string, part: string) =>
    styleValueForState(changes, property, part, partState(widget.type, part, shown));
  const faceOf = (font?: StyleValue) => findFace(font, project, language);
  const sizeOf = (font?: StyleValue) => findSize(font, project, language);
  const ownFace = (font?: StyleValue, size?: StyleValue, text = shownText(widget)) => {
    const pixels = toNumber(size, 0);
    return faceOf(font) ?? (pixels > 0 ? { fontValue: fontOfSize(pixels, text) } : undefined);
  };

  const mainFont = own('text_font', 'main');
  const usualSize = (faceOf(mainFont) ? undefined : sizeOf(defaultFont)) ?? defaultFontSize;
  const mainOwnSize = own('font_size', 'main') ?? widget.properties.font_size;
  const mainSize = sizeOf(mainFont) ?? toNumber(mainOwnSize, usualSize);
  const mainFace = ownFace(mainFont, mainOwnSize) ?? faceOf(defaultFont) ?? noFace;

  const keyOf = (font?: StyleValue, size?: StyleValue, text?: string) =>
    fontMetricsKey(
      ownFace(font, size, text) ?? mainFace,
      sizeOf(font) ?? (toNumber(size, 0) || mainSize),
    );
  const fontChanges = changes.filter(({ property }) => fontProperties.includes(property));
  const partKeys = fontChanges.map(({ part }) => [
    part,
    keyOf(own('text_font', part), own('font_size', part)),
  ]);
  const spanKeys = (widget.spanItems ?? []).map((span) => [
    spanFontName(span),
    keyOf(span.font, span.fontSize, span.text ?? ''),
  ]);
  const drawnTexts = (widget.canvasShapes ?? []).filter((shape) => shape.type === 'TEXT');
  // One umlaut gives all of them the font that has it.
  const drawnText = drawnTexts.map(({ text = '' }) => text).join('');
  const canvasKeys = drawnTexts.map(({ fontSize = canvasTextSize }) => [
    canvasFontName(fontSize),
    keyOf(undefined, fontSize, drawnText),
  ]);
  const main = fontMetricsKey(mainFace, mainSize);
  const theme = themeFontKey(project);
  const keys = {
    ...Object.fromEntries([...partKeys, ...spanKeys, ...canvasKeys]),
    main,
    ...(theme !== main && { [themeFontName]: theme }),
  };
  if (shown.state === 'default') return keys;
  const usual = partFontKeys(widget, changes, { ...shown, state: 'default' }, project, language);
  const others = Object.entries(usual).filter(([part, key]) => keys[part] !== key);
  return {
    ...keys,
    ...Object.fromEntries(others.map(([part, key]) => [defaultFontName(part), key])),
  };
}

/** Some of what a widget shows is in the default state, whatever state the widget is in. */
export function defaultFontName(part: string): string {
  return `default ${part}`;
}

function shownText({ properties }: WidgetNode): string {
  return Object.values(properties).join('');
}

/** What LVGL draws or measures with the default font, whatever font the widget has. */
export const themeFontName = 'theme';

/** The font of the project's theme, which is the same in all languages. */
function themeFontKey(project: ProjectDocument): string {
  const size = findSize(defaultFont, project) ?? defaultFontSize;
  return fontMetricsKey(findFace(defaultFont, project) ?? noFace, size);
}

function findFace(
  font: StyleValue | undefined,
  project: ProjectDocument,
  language?: string,
): FontFace | undefined {
  const found = withFoundFonts(project);
  const fontValue = isFontLost(font, project) ? undefined : resolveFontFile(font, found, language);
  if (fontValue === undefined) return undefined;
  return { fontValue, isVector: isVectorFont(font, found, language) };
}

function findSize(
  font: StyleValue | undefined,
  project: ProjectDocument,
  language?: string,
): number | undefined {
  return isFontLost(font, project)
    ? undefined
    : resolveFontSize(font, withFoundFonts(project), language);
}

const noFace: FontFace = { fontValue: '' };

/** Single spans have fonts, and no parts. */
export function spanFontName({ font, fontSize, text = '' }: Partial<SpanItem>): string {
  return `span ${font} ${fontSize} ${exceedsBuiltinFont(text)}`;
}

/** A text on a canvas has a size, and no part. */
export function canvasFontName(fontSize = canvasTextSize): string {
  return `canvas ${fontSize}`;
}

const fontProperties = ['text_font', 'font_size'];

const defaultFont = toTypographyRef(defaultTypographyId);

/** The size of texts whose style names a font file without one. */
const defaultFontSize = 14;
