import { scaleFontMetrics } from '../../../model/lvgl/theme-styles.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { contentBox } from '../padded-boxes.ts';
import { PreviewBox } from '../preview-box.tsx';
import { previewPalette } from '../styles/preview-palette.ts';
import type { PreviewProps } from '../widget-look.ts';
import { boolProp, numberProp, textProp } from '../widget-props.ts';
import { type ArcAlign, type ArcOverflow, layoutArcLabel } from './arc-label-layout.ts';
import { useGlyphWidths } from './use-glyph-widths.ts';
import { SvgLayer } from './svg-layer.tsx';

export function ArcLabelPreview({ widget, look }: PreviewProps) {
  const text = textProp(widget, 'text');
  const chars = [...new Set(`${text}.`)].join('');
  const font = look.font();
  const { ref, widths } = useGlyphWidths(chars, `${font.size} ${font.face}`);
  const room = contentBox(look);
  const rounded = (key: string, fallback: number) => Math.round(numberProp(widget, key, fallback));
  const letters = layoutArcLabel({
    text,
    isRecolored: boolProp(widget, 'recolor', false),
    radius: Math.max(0, rounded('radius', 80)),
    angleStart: rounded('angle_start', 180),
    angleSize: rounded('angle_size', 180),
    isClockwise: textProp(widget, 'dir') !== 'COUNTER_CLOCKWISE',
    horizontalAlign: alignProp(widget, 'text_horizontal_align'),
    verticalAlign: alignProp(widget, 'text_vertical_align'),
    overflow: overflowProp(widget),
    endOverlap: boolProp(widget, 'end_overlap', true),
    offset: rounded('offset', 0),
    centre: {
      x: room.x + Math.trunc(room.w / 2) + rounded('center_offset_x', 0),
      y: room.y + Math.trunc(room.h / 2) + rounded('center_offset_y', 0),
    },
    letterSpace: look.number('text_letter_space'),
    lineHeight: font.lineHeight,
    baseLine: font.baseLine,
    widthOf: (char) =>
      widths.get(char) ??
      Math.round(scaleFontMetrics(font.size, look.context.versionId).avgAdvance),
  });
  return (
    <PreviewBox look={look} style={{ color: previewPalette.text }}>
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
    </PreviewBox>
  );
}

function alignProp(widget: WidgetNode, key: string): ArcAlign {
  return aligns.find((align) => align === textProp(widget, key)) ?? 'DEFAULT';
}

const aligns: readonly ArcAlign[] = ['LEADING', 'CENTER', 'TRAILING'];

function overflowProp(widget: WidgetNode): ArcOverflow {
  return overflows.find((overflow) => overflow === textProp(widget, 'overflow')) ?? 'CLIP';
}

const overflows: readonly ArcOverflow[] = ['VISIBLE', 'ELLIPSIS'];
