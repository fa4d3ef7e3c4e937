/*
 * Draws the ticks of one meter scale as SVG, each a line and, on major ticks, a number. Places,
 * widths and colours come ready from `meterTicks`; the look adds the font and the remaining stroke
 * settings.
 */
import { readColor } from '../../../model/styles/read-color.ts';
import type { MeterIndicator, MeterScale } from '../../../model/widgets/widget-lists.ts';
import type { WidgetLook } from '../widget-look.ts';
import { type MeterRim, meterTicks } from './meter-ticks.ts';
import { PartText } from './part-text.tsx';
import { PixelLine } from './pixel-line.tsx';

interface MeterScaleTicksProps {
  readonly look: WidgetLook;
  readonly scale: MeterScale;
  readonly lines: readonly MeterIndicator[];
  readonly rim: MeterRim;
}

export function MeterScaleTicks({ look, scale, lines, rim }: MeterScaleTicksProps) {
  // Shared by all ticks, which then put their own width and colour over it. A colour that can't be
  // read leaves the tick undrawn.
  const stroke = look.stroke('line', 'ticks');
  const { lineHeight } = look.font('ticks');
  return meterTicks(scale, lines, rim).map(({ label, width, color, ...line }, index) => (
    <g key={index}>
      {label && (
        <PartText
          look={look}
          part="ticks"
          x={Math.trunc(label.x)}
          top={Math.trunc(label.y) - Math.trunc(lineHeight / 2)}
          anchor="middle"
        >
          {label.text}
        </PartText>
      )}
      <PixelLine
        {...line}
        stroke={{ ...stroke, strokeWidth: width, stroke: readColor(color) ?? 'none' }}
      />
    </g>
  ));
}
