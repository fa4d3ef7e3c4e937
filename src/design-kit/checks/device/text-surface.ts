import { text as usualTextColor, white } from '../../../model/lvgl/theme-style-sets.ts';
import {
  resolveThemeDefaultStyle,
  resolveThemeStateStyle,
  type ThemeDisplay,
} from '../../../model/lvgl/theme-styles.ts';
import { profileIdOf } from '../../../model/lvgl/versions.ts';
import { mixColors } from '../../../model/styles/mix-colors.ts';
import { styleValue } from '../../../model/styles/style-value.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { hexColor, showsPicture } from './main-style.ts';
import type { Layer, TextPart } from './text-parts.ts';

/** The colour of the texts somewhere, and the one behind them. Absent: it can't be told. */
export interface TextSurface {
  readonly textColor?: string;
  readonly ground?: string;
  /** Whether LVGL has chosen both. */
  readonly isUsual?: boolean;
}

/** What the texts of a part look like in one of its states. */
export function textSurface(
  widget: WidgetNode,
  textPart: TextPart,
  state: string,
  outside: TextSurface,
  display: ThemeDisplay,
): TextSurface {
  const { part, on = [] } = textPart;
  const layers = part === 'main' ? [textPart] : [{ part: 'main' } as const, ...on, textPart];
  return layers.reduce<TextSurface>(
    (below, layer) => surfaceOn(below, widget, layer, state, display),
    outside,
  );
}

function surfaceOn(
  below: TextSurface,
  widget: WidgetNode,
  layer: Layer,
  state: string,
  display: ThemeDisplay,
): TextSurface {
  const { theme, own } = stylesOf(widget, layer, state, display);
  const [ownColor, ownFill, ownOpacity] = ['text_color', 'bg_color', 'bg_opa'].map(own);
  // The theme gives all that it fills a text colour as well. Other texts have that of what lies below.
  const isFilled = theme.bg_opa === 255;
  const usualColor = isFilled ? inCapitals(theme.text_color ?? usualTextColor) : below.textColor;
  const textColor = ownColor === undefined ? usualColor : hexColor(ownColor);
  const fill = hexColor(ownFill ?? inCapitals(theme.bg_color ?? white));
  const opacity = Number(ownOpacity ?? theme.bg_opa ?? 0) / 255;
  const hasPicture = layer.part !== undefined && showsPicture(widget, layer.part);
  const isUsualFill =
    ownFill === undefined && (isFilled ? opacity === 1 : opacity === 0 && below.isUsual);
  return {
    textColor,
    ground: hasPicture ? undefined : blend(below.ground, fill, opacity),
    // LVGL's own button is left alone: its white text has less contrast than others need.
    isUsual: isUsualFill && textColor?.toUpperCase() === usualColor?.toUpperCase(),
  };
}

/** What LVGL's theme sets for a layer, and what the widget sets, as far as it wins over that. */
function stylesOf(
  { type: widgetType, styleChanges }: WidgetNode,
  { part, look, look9 }: Layer,
  state: string,
  display: ThemeDisplay,
) {
  const isLvgl9 = profileIdOf(display.versionId) === 'v9';
  const [type, themePart, usualState = 'default'] = (isLvgl9 && look9) ||
    look || [widgetType, part ?? 'main'];
  const isUsualState = state === 'default';
  const place = { type, part: themePart, state: isUsualState ? usualState : state };
  const ofState = isUsualState ? {} : resolveThemeStateStyle(place, display);
  const own = (property: string) => {
    if (!part) return undefined;
    const inState = styleValue(styleChanges, part, state, property);
    if (inState !== undefined || ofState[property] !== undefined) return inState;
    return styleValue(styleChanges, part, 'default', property);
  };
  return { theme: resolveThemeDefaultStyle(place, display), own };
}

const inCapitals = (color: unknown) => String(color).toUpperCase();

function blend(
  ground: string | undefined,
  fill: string | undefined,
  opacity: number,
): string | undefined {
  if (opacity <= 0) return ground;
  if (opacity >= 1) return fill;
  return ground && fill && mixColors(ground, fill, opacity);
}
