/*
 * Draws the ticks of all axes and their numbers in an SVG larger than the chart, since they lie
 * outside it. `chartTicks` works out lines and labels together from the spec, the layout and the
 * style of the ticks part; the lines are then drawn in one go and the labels one by one. Nothing
 * is drawn without an enabled axis or in LVGL versions that lack axis ticks.
 */
import { profileCapabilities } from '../../../model/lvgl/profiles.ts';
import type { WidgetLook } from '../widget-look.ts';
import type { ChartLayout, ChartSpec } from './chart-layout.ts';
import { chartTicks } from './chart-ticks.ts';
import { PartText } from './part-text.tsx';
import { PixelLines } from './pixel-line.tsx';

export interface ChartProps {
  readonly look: WidgetLook;
  readonly spec: ChartSpec;
  readonly layout: ChartLayout;
}

/** The ticks around the chart with their numbers. */
export function ChartAxes({ look, spec, layout }: ChartProps) {
  const hasTicks = spec.axes.some(({ enableTick }) => enableTick);
  if (!hasTicks || !profileCapabilities(look.context.versionId).chartAxisTickAndZoom) return null;
  const stroke = { ...look.stroke('line', 'ticks'), strokeDasharray: undefined };
  const style = {
    lineWidth: stroke.strokeWidth,
    lineHeight: look.font('ticks').lineHeight,
    gaps: look.pads('ticks'),
  };
  // LVGL draws nothing that is further outside.
  const reach = Math.max(0, ...spec.axes.map(({ drawSize = 0 }) => drawSize));
  // The view box equals the placed box, so coordinates still count from the chart's corner: a
  // reach of 30 around 220 by 120 gives -30, -30, 280, 180.
  const box = { x: -reach, y: -reach, w: spec.w + 2 * reach, h: spec.h + 2 * reach };
  const ticks = spec.axes.flatMap((axis) => chartTicks(axis, spec, layout, style));
  return (
    <svg viewBox={`${box.x} ${box.y} ${box.w} ${box.h}`} style={look.placed(box)}>
      <PixelLines lines={ticks} stroke={stroke} />
      {ticks.map(
        ({ label }, index) =>
          label && (
            <PartText key={index} look={look} part="ticks" {...label}>
              {label.text}
            </PartText>
          ),
      )}
    </svg>
  );
}
