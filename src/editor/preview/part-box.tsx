import type { CSSProperties, ReactNode } from 'react';
import type { Box, Size } from '../../model/geometry/box.ts';
import { outsetBox } from '../../model/geometry/insets.ts';
import { BackgroundImage } from './background-image.tsx';
import { cornerReach } from './padded-boxes.ts';
import { borderCss, noPadding } from './styles/side-css.ts';
import type { PartCssOptions, WidgetLook } from './widget-look.ts';

interface PartBoxProps extends PartCssOptions {
  readonly look: WidgetLook;
  readonly part: string;
  /** Measured from the widget's own corner. */
  readonly box: Box;
  /** What the widget type draws in its own way, whatever the style says. */
  readonly css?: CSSProperties;
  /** What is drawn in the part. It has the whole box, its border included. */
  readonly children?: ReactNode;
}

/** A part that LVGL draws as a rectangle, such as a knob. The box includes its padding. */
export function PartBox({ look, part, box, css, state, base, children }: PartBoxProps) {
  const growth = look.growth(part, state);
  const grown = outsetBox(box, growth);
  const drawn = fittedBorder({ ...look.partCss(part, { state, base }), ...css }, grown);
  const whole: CSSProperties = {
    position: 'absolute',
    boxSizing: 'border-box',
    left: -borderWidth(drawn, 'Left'),
    top: -borderWidth(drawn, 'Top'),
    width: grown.w,
    height: grown.h,
  };
  return (
    <div
      style={{
        ...drawn,
        ...noPadding,
        ...look.placed(grown),
        ...cornerReach(grown),
        ...(look.backgroundImageCss(part, state) && { backgroundImage: 'none' }),
      }}
    >
      <BackgroundImage look={look} part={part} state={state} style={whole} growth={growth} />
      {children && <div style={whole}>{children}</div>}
    </div>
  );
}

/** A border that is thicker than its box fills it, where CSS would make the box larger. */
export function fittedBorder(css: CSSProperties, { w, h }: Size): CSSProperties {
  const across = borderWidth(css, 'Left') + borderWidth(css, 'Right');
  const down = borderWidth(css, 'Top') + borderWidth(css, 'Bottom');
  if (across <= w && down <= h) return css;
  const backgroundColor = across > w ? css.borderLeftColor : css.borderTopColor;
  return { ...css, ...borderCss('NONE', {}), backgroundColor, backgroundImage: 'none' };
}

function borderWidth(css: CSSProperties, side: 'Left' | 'Right' | 'Top' | 'Bottom'): number {
  return Number.parseFloat(String(css[`border${side}Width`] ?? 0));
}
