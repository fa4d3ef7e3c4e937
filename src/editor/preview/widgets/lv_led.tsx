import type { CSSProperties } from 'react';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { PreviewBox } from '../preview-box.tsx';
import { boxShadowCss } from '../styles/box-shadow.ts';
import { colorWithOpa } from '../styles/css-colors.ts';
import type { PreviewProps } from '../widget-look.ts';

/** LVGL's range: a LED that is off still glows a little. */
const brightnessRange = { min: 80, max: 255 };

/** All its colours follow from one, and the light around it from the brightness. */
export function LedPreview({ widget, look }: PreviewProps) {
  const { min, max } = brightnessRange;
  const { color, ...props } = propsOf(widget, 'lv_led');
  const brightness = Math.min(max, Math.max(min, props.brightness));
  const glow = (brightness - min) / (max - min);
  const colorOf = (property: string) => colorWithOpa(color, look.value(`${property}_opa`));
  const borderColor = colorOf('border');
  return (
    <PreviewBox
      look={look}
      keeps={ledColors}
      style={{
        backgroundColor: colorOf('bg'),
        borderTopColor: borderColor,
        borderRightColor: borderColor,
        borderBottomColor: borderColor,
        borderLeftColor: borderColor,
        outlineColor: colorOf('outline'),
        boxShadow: boxShadowCss({
          shadow_color: color,
          shadow_opa: look.value('shadow_opa'),
          shadow_ofs_x: look.value('shadow_ofs_x'),
          shadow_ofs_y: look.value('shadow_ofs_y'),
          shadow_width: look.number('shadow_width') * glow,
          shadow_spread: look.number('shadow_spread') * glow,
        }),
        filter: `brightness(${brightness / max})`,
      }}
    />
  );
}

const ledColors: readonly (keyof CSSProperties)[] = [
  'backgroundColor',
  'backgroundImage',
  'borderTopColor',
  'borderRightColor',
  'borderBottomColor',
  'borderLeftColor',
  'outlineColor',
  'boxShadow',
];
