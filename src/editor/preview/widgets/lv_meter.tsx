/*
 * Draws a meter by pairing each indicator with its scale and painting in layers. Arcs lie lowest,
 * then the ticks of the scales, then the needles, and last the pivot that covers where the needles
 * meet. Indicators that recolour or change scale lines are also handed to the ticks of their own
 * scale.
 */
import { clampValue } from '../../../base/clamp-value.ts';
import type { Point } from '../../../model/geometry/box.ts';
import { meterContents } from '../../../model/widgets/meter-contents.ts';
import { contentBox } from '../padded-boxes.ts';
import { PartBox } from '../part-box.tsx';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps, WidgetLook } from '../widget-look.ts';
import { MeterArc, MeterNeedle } from './meter-indicators.tsx';
import { MeterScaleTicks } from './meter-scale-ticks.tsx';
import { StraightCut } from './straight-cut.tsx';
import { SvgLayer } from './svg-layer.tsx';

export function MeterPreview({ widget, look }: PreviewProps) {
  const room = contentBox(look);
  const rimOf = (diameter: number) => {
    const radius = Math.trunc(diameter / 2);
    return { centre: { x: room.x + radius, y: room.y + radius }, radius };
  };
  // LVGL fits the ticks into the smaller side, but all else into the width.
  const [rim, tickRim] = [rimOf(room.w), rimOf(Math.min(room.w, room.h))];

  const { scales, indicators } = meterContents(widget);
  const drawn = indicators.flatMap((indicator) => {
    // A scale index that is not a number counts as 0, and one that is too high takes the last
    // scale. Without scales nothing is found, and the indicator is dropped.
    const scaleIndex = clampValue(Math.trunc(indicator.scaleIndex) || 0, 0, scales.length - 1);
    const scale = scales[scaleIndex];
    return scale ? [{ look, indicator, scale, rim }] : [];
  });
  // Scales are matched by identity, so both sides must come from the same call of meterContents.
  const linesOf = (scale: (typeof scales)[number]) =>
    drawn
      .filter((item) => item.scale === scale && item.indicator.kind === 'scale_lines')
      .map(({ indicator }) => indicator);

  return (
    <PreviewBox look={look}>
      <StraightCut look={look}>
        <SvgLayer look={look}>
          {drawn.map((item, index) => (
            <MeterArc key={index} {...item} />
          ))}
          {scales.map((scale, index) => (
            <MeterScaleTicks
              key={index}
              look={look}
              scale={scale}
              lines={linesOf(scale)}
              rim={tickRim}
            />
          ))}
          {drawn.map((item, index) => (
            <MeterNeedle key={index} {...item} />
          ))}
        </SvgLayer>
        <PartBox look={look} part="indicator" box={pivotBox(look, rim.centre)} />
      </StraightCut>
    </PreviewBox>
  );
}

/** The round cap over the end of the needles. */
function pivotBox(look: WidgetLook, { x, y }: Point) {
  // The box gets an odd size, so that the centre pixel has as much on either side: a width of 10
  // gives 11 pixels, from x - 5 to x + 5.
  const halfWidth = Math.trunc(look.number('width', 'indicator') / 2);
  const halfHeight = Math.trunc(look.number('height', 'indicator') / 2);
  return { x: x - halfWidth, y: y - halfHeight, w: 2 * halfWidth + 1, h: 2 * halfHeight + 1 };
}
