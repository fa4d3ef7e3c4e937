import { scaleFontMetrics } from '../../../model/lvgl/theme-styles.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { contentBox } from '../padded-boxes.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { layoutArcLabel } from './arc-label-layout.ts';
import { useGlyphWidths } from './use-glyph-widths.ts';
import { StraightCut } from './straight-cut.tsx';
import { SvgLayer } from './svg-layer.tsx';

export function ArcLabelPreview({ widget, look }: PreviewProps) {
  const props = propsOf(widget, 'lv_arclabel');
  const { text } = props;
  const chars = [...new Set(`${text}.`)].join('');
  const font = look.font();
  const { ref, widths } = useGlyphWidths(chars, `${font.size} ${font.face}`);
  const room = contentBox(look);
  const letters = layoutArcLabel({
    text,
    isRecolored: props.recolor,
    radius: Math.max(0, Math.round(props.radius)),
    angleStart: Math.round(props.angle_start),
    angleSize: Math.round(props.angle_size),
    isClockwise: props.dir === 'CLOCKWISE',
    horizontalAlign: props.text_horizontal_align,
    verticalAlign: props.text_vertical_align,
    overflow: props.overflow,
    endOverlap: props.end_overlap,
    offset: Math.round(props.offset),
    centre: {
      x: room.x + Math.trunc(room.w / 2) + Math.round(props.center_offset_x),
      y: room.y + Math.trunc(room.h / 2) + Math.round(props.center_offset_y),
    },
    letterSpace: look.number('text_letter_space'),
    lineHeight: font.lineHeight,
    baseLine: font.baseLine,
    widthOf: (char) =>
      widths.get(char) ??
      Math.round(scaleFontMetrics(font.size, look.context.versionId).avgAdvance),
  });
  return (
    <PreviewBox look={look}>
      <StraightCut look={look}>
        <SvgLayer look={look}>
          <g fill="currentColor" style={{ letterSpacing: 0, whiteSpace: 'pre' }}>
            <text ref={ref} visibility="hidden">
              {chars}
            </text>
            {letters.map(({ char, color, x, y, rotation }, index) => (
              <text
                key={index}
                transform={`translate(${x} ${y}) rotate(${rotation})`}
                textAnchor="middle"
                fill={color}
              >
                {char}
              </text>
            ))}
          </g>
        </SvgLayer>
      </StraightCut>
    </PreviewBox>
  );
}
