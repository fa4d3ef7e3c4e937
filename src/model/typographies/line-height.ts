import { scaleFontMetrics } from '../lvgl/theme-styles.ts';
import type { StyleValue } from '../styles/style-change.ts';
import { styleNumber, styleValue } from '../styles/style-value.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { defaultFontMetrics } from './default-font-metrics.ts';
import { defaultTypographyId } from './default-typography.ts';
import { resolveFontFile, resolveFontSize } from './font-spec.ts';
import type { Typography } from './typography.ts';
import { toTypographyRef } from './typography-ref.ts';

/** What decides how large the texts of a design are. */
export interface TextFonts {
  readonly typographies?: readonly Typography[];
  /** A typography may have another font for it. */
  readonly language?: string;
}

/** The line height of LVGL's own font, which texts have without typographies. */
export const usualLineHeight = 16;

/** The default font that LVGL measures its own objects with. It is the same in all languages. */
export function themeLineHeight(
  fonts: TextFonts | undefined,
  versionId: string | undefined,
): number {
  return textLineHeight(fonts && { typographies: fonts.typographies }, versionId);
}

/** How high a line is in a part. Without a font of its own it has that of the widget. */
export function partLineHeight(
  { styleChanges }: WidgetNode,
  part: string,
  fonts: TextFonts | undefined,
  versionId: string | undefined,
): number {
  const fontOf = (each: string) => styleValue(styleChanges, each, 'default', 'text_font');
  const sizeOf = (each: string) => styleNumber(styleChanges, each, 'default', 'font_size');
  return textLineHeight(
    fonts,
    versionId,
    fontOf(part) ?? fontOf('main'),
    sizeOf(part) ?? sizeOf('main'),
  );
}

/** How high a line is in the font of a `text_font` value or, without one, in the default font. */
function textLineHeight(
  fonts: TextFonts | undefined,
  versionId: string | undefined,
  font: StyleValue = defaultFont,
  fontSize = 14,
): number {
  if (!fonts) return scaleFontMetrics(fontSize, versionId).lineHeight;
  const size = resolveFontSize(font, fonts, fonts.language) ?? fontSize;
  const file = resolveFontFile(font, fonts, fonts.language) ?? '';
  return (defaultFontMetrics(file, size) ?? scaleFontMetrics(size, versionId)).lineHeight;
}

const defaultFont = toTypographyRef(defaultTypographyId);
