import type { Insets } from '../../../model/geometry/insets.ts';
import { contentInsets } from '../../../model/lvgl/theme-layout.ts';
import { resolveThemeStyle } from '../../../model/lvgl/theme-styles.ts';
import { styleNumber } from '../../../model/styles/style-value.ts';
import type { FontSpec } from '../../../model/typographies/font-spec.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { lineReach, type TextReach } from '../../text/letter-heights.ts';
import { mainStyle } from './main-style.ts';
import type { TextContext } from './text-context.ts';

/** A number of a part's style: the widget's own, or that of LVGL's theme. */
export function partNumber(
  { type, styleChanges }: WidgetNode,
  part: string,
  property: string,
  { themeDisplay }: TextContext,
): number {
  const own = styleNumber(styleChanges, part, 'default', property);
  return own ?? Number(resolveThemeStyle(property, { type, part, state: 'default' }, themeDisplay));
}

/** What padding and border take of each side of a widget. */
export function insetsOf(widget: WidgetNode, { themeDisplay }: TextContext): Insets {
  return contentInsets(widget, themeDisplay.resolution, themeDisplay.versionId);
}

/** The font of a widget's own texts, in the first language. */
export function ownFont(widget: WidgetNode, { fontOf, languages }: TextContext): FontSpec {
  return fontOf(mainStyle(widget, 'text_font'), languages[0] ?? '');
}

/** How high a line of the widget's text is in the language that has the highest. */
export function lineHeightOf(widget: WidgetNode, context: TextContext): number {
  const textFont = mainStyle(widget, 'text_font');
  const heights = context.languages.map((language) =>
    lineHeightIn(context.fontOf(textFont, language), context),
  );
  return Math.max(...heights);
}

export function lineHeightIn(font: FontSpec, context: TextContext): number {
  const { above, below } = lineReachIn(font, context);
  return above + below;
}

/** The room that each line has in a font once the product is built, also those with low letters. */
export function lineReachIn(
  font: FontSpec,
  { accentedCapitals }: TextContext,
  text = '',
): TextReach {
  return lineReach(text + (accentedCapitals.get(font.typographyId ?? '') ?? ''), font);
}
