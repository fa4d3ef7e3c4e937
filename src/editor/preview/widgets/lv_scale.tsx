import {
  layoutScale,
  type ScaleLabel,
  type ScaleMode,
} from '../../../model/geometry/scale-layout.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { PreviewBox } from '../preview-box.tsx';
import { previewPalette } from '../styles/preview-palette.ts';
import type { PreviewProps, WidgetLook } from '../widget-look.ts';
import { boolProp, colorProp, numberProp, textProp } from '../widget-props.ts';
import { arcSvgPath } from './arc-svg-path.ts';
import { PartText } from './part-text.tsx';
import { PixelLine, PixelLines } from './pixel-line.tsx';
import { SvgLayer } from './svg-layer.tsx';

export function ScalePreview({ widget, look }: PreviewProps) {
  const { arc, line, ticks, labels, needle } = layoutScale(scaleSpec(widget), scaleMetrics(look));
  const majorStroke = look.stroke('line', 'indicator');
  const minorStroke = look.stroke('line', 'items');
  const { lineHeight } = look.font('indicator');
  return (
    <PreviewBox look={look}>
      <SvgLayer look={look}>
        {arc && (
          <path
            d={arcSvgPath(arc.cx, arc.cy, arc.radius, arc.startDeg, arc.endDeg)}
            {...look.stroke('arc')}
          />
        )}
        {line && <PixelLine {...line} stroke={look.stroke('line')} />}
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
        {needle && (
          <line
            {...needle}
            stroke={colorProp(widget, 'needle_color', previewPalette.secondary)}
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

function scaleSpec(widget: WidgetNode) {
  return {
    mode: scaleMode(textProp(widget, 'mode')),
    width: widget.w,
    height: widget.h,
    totalTickCount: numberProp(widget, 'total_tick_count', 11),
    majorTickEvery: numberProp(widget, 'major_tick_every', 5),
    min: numberProp(widget, 'min', 0),
    max: numberProp(widget, 'max', 100),
    angleRange: numberProp(widget, 'angle_range', 270),
    rotation: numberProp(widget, 'rotation', 135),
    labelShow: boolProp(widget, 'label_show', true),
    needleEnable: boolProp(widget, 'needle_enable', false),
    needleValue: numberProp(widget, 'needle_value', 0),
    needleLength: numberProp(widget, 'needle_length', -20),
  };
}

function scaleMode(mode: string): ScaleMode {
  return scaleModes.find((known) => known === mode) ?? 'ROUND_INNER';
}

const scaleModes: readonly ScaleMode[] = [
  'ROUND_OUTER',
  'HORIZONTAL_TOP',
  'HORIZONTAL_BOTTOM',
  'VERTICAL_LEFT',
  'VERTICAL_RIGHT',
];

function scaleMetrics(look: WidgetLook) {
  const { left, right, top, bottom } = look.pads();
  return {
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
