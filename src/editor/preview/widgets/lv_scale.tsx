/*
 * Draws a scale from geometry that layoutScale works out of the widget's settings and the style's
 * measures; the component itself only paints. Minor ticks come first, then major ticks, labels,
 * the arc or line, and the needle on top. Major ticks and labels take their style from the
 * indicator part, minor ticks from the items part, and arc and line from the main part.
 */
import { layoutScale, type ScaleLabel } from '../../../model/geometry/scale-layout.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { scaleSpecOf } from '../../../model/widgets/scale-spec.ts';
import { contentBox } from '../padded-boxes.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps, WidgetLook } from '../widget-look.ts';
import { arcSvgPath } from './arc-svg-path.ts';
import { PartText } from './part-text.tsx';
import { PixelLine, PixelLines } from './pixel-line.tsx';
import { SvgLayer } from './svg-layer.tsx';

export function ScalePreview({ widget, look }: PreviewProps) {
  // The arc, the line and the needle can each be absent from the layout, and are then not drawn.
  const { arc, line, ticks, labels, needle } = layoutScale(scaleSpecOf(widget), scaleMetrics(look));
  const majorStroke = look.stroke('line', 'indicator');
  const minorStroke = look.stroke('line', 'items');
  // A label's y lies at the top, middle or bottom of its text line, depending on the baseline.
  // With a line height of 16 and a y of 100, the text starts at 100, 92 or 84.
  const { lineHeight } = look.font('indicator');
  return (
    <PreviewBox look={look}>
      <SvgLayer look={look}>
        <PixelLines lines={ticks.filter(({ major }) => !major)} stroke={minorStroke} />
        <PixelLines lines={ticks.filter(({ major }) => major)} stroke={majorStroke} />
        {labels.map((label, index) => (
          <PartText
            key={index}
            look={look}
            part="indicator"
            x={label.x}
            top={Math.trunc(label.y - lineHeight * lineShares[label.baseline])}
            anchor={label.anchor}
          >
            {label.text}
          </PartText>
        ))}
        {arc && (
          <path
            d={arcSvgPath(arc.cx, arc.cy, arc.radius, arc.startDeg, arc.endDeg)}
            {...look.stroke('arc')}
          />
        )}
        {line && <PixelLine {...line} stroke={look.stroke('line')} />}
        {needle && (
          <line
            {...needle}
            stroke={propsOf(widget, 'lv_scale').needle_color}
            strokeWidth={3}
            strokeLinecap="round"
          />
        )}
      </SvgLayer>
    </PreviewBox>
  );
}

/** How much of a label's line lies above its place. */
const lineShares: Readonly<Record<ScaleLabel['baseline'], number>> = {
  hanging: 0,
  middle: 0.5,
  'text-after-edge': 1,
};

/**
 * Collects the measures that the layout needs, all for the state that the look shows. Lengths and
 * widths must come from the same parts as the strokes above, or the ticks would not fit their
 * places.
 */
function scaleMetrics(look: WidgetLook) {
  const { left, right, top, bottom } = look.pads();
  return {
    content: contentBox(look),
    borderWidth: look.number('border_width'),
    padLeft: left,
    padRight: right,
    padTop: top,
    padBottom: bottom,
    mainArcWidth: look.number('arc_width'),
    mainLineWidth: look.number('line_width'),
    majorLength: look.number('length', 'indicator'),
    majorWidth: look.number('line_width', 'indicator'),
    minorLength: look.number('length', 'items'),
  };
}
