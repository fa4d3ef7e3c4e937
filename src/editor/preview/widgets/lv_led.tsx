/*
 * Draws a LED by working out its own CSS in place of the usual style colours. Each colour property
 * becomes a shade of the LED's one colour, the shadow's size follows the brightness, and the
 * remaining properties pass through unchanged before all of them are turned into CSS together.
 */
import type { CSSProperties } from 'react';
import { clampValue } from '../../../base/clamp-value.ts';
import { channelsOf } from '../../../model/styles/color-channels.ts';
import { mixColors } from '../../../model/styles/mix-colors.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { PreviewBox } from '../preview-box.tsx';
import { styleValuesToCss } from '../styles/style-css.ts';
import type { PreviewProps, WidgetLook } from '../widget-look.ts';

/** LVGL's range: a LED that is off still glows a little. */
const brightnessRange = { min: 80, max: 255 };

export function LedPreview({ widget, look }: PreviewProps) {
  const { color, brightness } = propsOf(widget, 'lv_led');
  const css = ledCss(look, color, brightness);
  return <PreviewBox look={look} style={css} keeps={Object.keys(css) as (keyof CSSProperties)[]} />;
}

/** All its colours are shades of one: what the style sets only says how dark each is. */
function ledCss(look: WidgetLook, color: string, wanted: number): CSSProperties {
  const { min, max } = brightnessRange;
  // A wanted brightness of 0 becomes 80, and 300 becomes 255.
  const brightness = clampValue(wanted, min, max);
  const shade = (property: string) => {
    const [red, green, blue] = channelsOf(look.color(property) ?? '');
    // A weighted grey from 0 to 1, in which green counts most. White gives 1 and so the LED's full
    // colour at full brightness; pure red gives 3 / 8 = 0.375.
    const share = (3 * red + 4 * green + blue) / 8 / 255;
    return [property, mixColors('#000000', color, share * (brightness / max))];
  };
  // The light around it grows with the brightness.
  const glow = (property: string) => [
    property,
    Math.trunc((look.number(property) * (brightness - min)) / (max - min)),
  ];
  // A shadow width of 20 vanishes at brightness 80, is 9 at 167 (20 * 87 / 175, cut to a whole
  // number) and reaches 20 at 255.
  const values = Object.fromEntries([
    ...plainProps.map((property) => [property, look.value(property)]),
    ...colorProps.map(shade),
    ...['shadow_width', 'shadow_spread'].map(glow),
  ]);
  return styleValuesToCss(values, look.context.versionId);
}

const colorProps = ['bg_color', 'bg_grad_color', 'border_color', 'outline_color', 'shadow_color'];

const plainProps = [
  'bg_opa',
  'bg_grad_dir',
  'bg_main_stop',
  'bg_grad_stop',
  'border_width',
  'border_opa',
  'border_side',
  'radius',
  'outline_width',
  'outline_opa',
  'outline_pad',
  'shadow_opa',
  'shadow_ofs_x',
  'shadow_ofs_y',
];
