/*
 * Draws a QR code as one SVG path over a light square. The square's side is the widget's shorter
 * side, and the preview box grows around it by the widget's border and padding.
 */
import { useMemo } from 'react';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { contentBox, middleOf } from '../padded-boxes.ts';
import { PreviewBox } from '../preview-box.tsx';
import { encodeQrCode } from '../qr-code/qr-code.ts';
import { opaToUnit } from '../styles/css-colors.ts';
import type { PreviewProps } from '../widget-look.ts';

/** Always a square, which border and padding lie around. Its modules are whole pixels. */
export function QrCodePreview({ widget, look }: PreviewProps) {
  const { data, dark_color: dark, light_color: light } = propsOf(widget, 'lv_qrcode');
  const { fillsQrCodes, centersImages } = look.traits;
  const side = Math.min(widget.w, widget.h);
  const room = fillsQrCodes ? side : 0;
  // Missing data or an empty result gives no modules, and only the light square is drawn.
  const modules = useMemo(() => (data && encodeQrCode(data, room)) || [], [data, room]);
  // With a side of 100 and 29 modules, each module is 3 pixels wide and the margin is 6. Without
  // modules neither number is finite, but then no path uses them.
  const scale = Math.trunc(side / modules.length);
  const margin = Math.trunc((side - modules.length * scale) / 2);
  const content = contentBox(look);
  // The widget's width less its content's is what border and padding take: a side of 100 with 10
  // on either edge gives 120.
  const width = side + widget.w - content.w;
  const height = side + widget.h - content.h;
  const [x, y] = centersImages
    ? [middleOf(width, side), middleOf(height, side)]
    : [content.x, content.y];
  return (
    <PreviewBox look={look} style={{ width, height }}>
      <svg
        shapeRendering="crispEdges"
        style={{
          ...look.placed({ x, y, w: side, h: side }),
          backgroundColor: light,
          opacity: opaToUnit(look.value('img_opa')),
          borderRadius: centersImages ? look.number('radius') : undefined,
        }}
      >
        {modules.length > 0 && (
          <path
            d={darkModulesPath(modules)}
            fill={dark}
            transform={`translate(${margin} ${margin}) scale(${scale})`}
          />
        )}
      </svg>
    </PreviewBox>
  );
}

/**
 * Each dark module becomes a closed square of one unit, which the path's transform scales up.
 */
function darkModulesPath(rows: readonly (readonly boolean[])[]): string {
  return rows
    .flatMap((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : '')))
    .join('');
}
