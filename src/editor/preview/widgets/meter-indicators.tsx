/*
 * Draws what a meter shows over its scale: arcs as ring pieces, needles as a line or a turned
 * image. Both components take the same props and return null for a kind that they don't draw.
 * Angles come from the function that also serves the scale's values, and lengths start at the
 * rim's radius, changed by the indicator's own offset.
 */
import { polarPoint } from '../../../model/geometry/polar-point.ts';
import { readColor } from '../../../model/styles/read-color.ts';
import { needleImageSize } from '../../../model/widgets/meter-contents.ts';
import type { MeterIndicator, MeterScale } from '../../../model/widgets/widget-lists.ts';
import { tintedImageUrl } from '../images/tinted-image.ts';
import { opaToUnit } from '../styles/css-colors.ts';
import type { SvgStroke } from '../styles/svg-stroke.ts';
import type { WidgetLook } from '../widget-look.ts';
import { type MeterRim, meterValueToAngle } from './meter-ticks.ts';
import { PixelLine } from './pixel-line.tsx';
import { RingPiece } from './ring-piece.tsx';

interface MeterIndicatorProps {
  readonly look: WidgetLook;
  readonly indicator: MeterIndicator;
  readonly scale: MeterScale;
  readonly rim: MeterRim;
}

export function MeterArc({ look, indicator, scale, rim }: MeterIndicatorProps) {
  const { centre, radius } = rim;
  const { kind, startValue, endValue, rMod = 0 } = indicator;
  if (kind !== 'arc') return null;
  const start = meterValueToAngle(scale, startValue);
  // An arc runs clockwise, so an end before its start goes on past the full circle: from 270 to
  // 135 degrees becomes 270 to 495.
  const end = meterValueToAngle(scale, endValue);
  return (
    <RingPiece
      cx={centre.x}
      cy={centre.y}
      radius={radius + rMod}
      start={start}
      end={end < start ? end + 360 : end}
      stroke={strokeOf(look.stroke('arc', 'items'), indicator)}
    />
  );
}

export function MeterNeedle({ look, indicator, scale, rim }: MeterIndicatorProps) {
  const { centre, radius } = rim;
  const { kind, value, rMod = 0 } = indicator;
  const degrees = meterValueToAngle(scale, value);
  if (kind === 'needle_line') {
    // The reach is cut to whole pixels before the centre is added, so it shortens alike on all
    // sides: -28.3 becomes -28. Cutting the sum, 50 - 28.3, would give 21 instead of 22.
    const reach = polarPoint(0, 0, radius + rMod, degrees);
    const tip = { x: centre.x + Math.trunc(reach.x), y: centre.y + Math.trunc(reach.y) };
    const stroke = strokeOf(look.stroke('line', 'items'), indicator);
    return <PixelLine x1={centre.x} y1={centre.y} x2={tip.x} y2={tip.y} stroke={stroke} />;
  }
  const image = look.image(indicator.imageSrc);
  if (kind !== 'needle_img' || !image) return null;
  // The image is stretched to this size; without one of the indicator's own it keeps that of the
  // file.
  const { width, height } = needleImageSize(indicator) ?? { width: image.w, height: image.h };
  return (
    <image
      href={tintedImageUrl(image, {
        color: look.color('img_recolor', 'items') ?? '#000000',
        share: opaToUnit(look.value('img_recolor_opa', 'items')),
        opacity: 1,
      })}
      x={centre.x - (indicator.posX ?? 0)}
      y={centre.y - (indicator.posY ?? 0)}
      width={width}
      height={height}
      preserveAspectRatio="none"
      // Around the middle of a pixel.
      transform={`rotate(${degrees} ${centre.x + 0.5} ${centre.y + 0.5})`}
    />
  );
}

/** The style of the part decides only about the ends. */
function strokeOf(stroke: SvgStroke, { color, colorOpa, width = 0 }: MeterIndicator): SvgStroke {
  // The spread has to come first, as the indicator's colour, width and opacity replace those of
  // the style. An indicator without a width gets 0.
  return {
    ...stroke,
    stroke: readColor(color) ?? '#000000',
    strokeWidth: width,
    strokeOpacity: opaToUnit(colorOpa),
  };
}
