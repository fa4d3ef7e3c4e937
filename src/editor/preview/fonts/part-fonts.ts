import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { StyleChange, StyleValue } from '../../../model/styles/style-change.ts';
import { exceedsBuiltinFont, fontOfSize } from '../../../model/typographies/builtin-font.ts';
import { defaultTypographyId } from '../../../model/typographies/default-typography.ts';
import { resolveFontFile, resolveFontSize } from '../../../model/typographies/font-spec.ts';
import { toTypographyRef } from '../../../model/typographies/typography-ref.ts';
import type { SpanItem } from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { toNumber } from '../styles/numbers.ts';
import { styleValueForState } from '../styles/style-values.ts';
import { fontMetricsKey, type LineMetrics } from './line-metrics.ts';

/** How the texts of one part are drawn. Measures are in px. */
export interface PartFont extends LineMetrics {
  readonly size: number;
  /** The name of the font face, once the page has loaded it. */
  readonly face?: string;
}

/** By part, for parts with a font of their own and main; by `spanFontName` and `themeFontName`. */
export type PartFonts = Readonly<Record<string, PartFont>>;

/** The metrics keys of the same fonts: each tells the font file and the size. */
export function partFontKeys(
  widget: WidgetNode,
  changes: readonly StyleChange[],
  state: string,
  project: ProjectDocument,
  language: string,
): Readonly<Record<string, string>> {
  const own = (property: string, part: string) =>
    styleValueForState(changes, property, part, state);
  const fileOf = (font?: StyleValue) => resolveFontFile(font, project, language);
  const sizeOf = (font?: StyleValue) => resolveFontSize(font, project, language);
  const ownFile = (font?: StyleValue, size?: StyleValue, text?: string) => {
    const pixels = toNumber(size, 0);
    return fileOf(font) ?? (pixels > 0 ? fontOfSize(pixels, text ?? shownText(widget)) : undefined);
  };

  const mainFont = own('text_font', 'main');
  const usualSize = (fileOf(mainFont) ? undefined : sizeOf(defaultFont)) ?? defaultFontSize;
  const mainOwnSize = own('font_size', 'main') ?? widget.properties.font_size;
  const mainSize = sizeOf(mainFont) ?? toNumber(mainOwnSize, usualSize);
  const mainFile = ownFile(mainFont, mainOwnSize) ?? fileOf(defaultFont) ?? '';

  const keyOf = (font?: StyleValue, size?: StyleValue, text?: string) =>
    fontMetricsKey(
      ownFile(font, size, text) ?? mainFile,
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
  const main = fontMetricsKey(mainFile, mainSize);
  const theme = themeFontKey(project);
  return {
    ...Object.fromEntries([...partKeys, ...spanKeys]),
    main,
    ...(theme !== main && { [themeFontName]: theme }),
  };
}

function shownText({ properties }: WidgetNode): string {
  return Object.values(properties).join('');
}

/** What LVGL draws or measures with the default font, whatever font the widget has. */
export const themeFontName = 'theme';

/** It is the same in all languages. */
function themeFontKey(project: ProjectDocument): string {
  const size = resolveFontSize(defaultFont, project) ?? defaultFontSize;
  return fontMetricsKey(resolveFontFile(defaultFont, project) ?? '', size);
}

/** Single spans have fonts, and no parts. */
export function spanFontName({ font, fontSize, text = '' }: Partial<SpanItem>): string {
  return `span ${font} ${fontSize} ${exceedsBuiltinFont(text)}`;
}

const fontProperties = ['text_font', 'font_size'];

const defaultFont = toTypographyRef(defaultTypographyId);

/** Of texts whose style names a font file without a size. */
const defaultFontSize = 14;
