import type { ReactNode } from 'react';
import type { Box } from '../../model/geometry/box.ts';
import { outsetBox } from './padded-boxes.ts';
import { noPadding } from './styles/side-css.ts';
import type { PartCssOptions, WidgetLook } from './widget-look.ts';

interface PartBoxProps extends PartCssOptions {
  readonly look: WidgetLook;
  readonly part: string;
  /** Measured from the widget's own corner. */
  readonly box: Box;
  readonly children?: ReactNode;
}

/** A part that LVGL draws as a rectangle, such as a knob. The box includes its padding. */
export function PartBox({ look, part, box, state, base, children }: PartBoxProps) {
  const grown = outsetBox(box, look.growth(part, state));
  return (
    <div style={{ ...look.partCss(part, { state, base }), ...noPadding, ...look.placed(grown) }}>
      {children}
    </div>
  );
}
