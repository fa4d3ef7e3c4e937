/*
 * Draws a barcode as an SVG with one rectangle for each run of dark modules, over the light
 * colour. The text is encoded into booleans, and the scale turns module counts into pixels along
 * the axis of the code; across it the bars fill the widget.
 */
import { useMemo } from 'react';
import { barcodeLengthAxis, barcodeScale } from '../../../model/widgets/barcode-size.ts';
import { encodeBarcodeText } from '../../../model/widgets/code128.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';

/** The bars keep their size. What doesn't fit into the widget is cut off. */
export function BarcodePreview({ widget, look }: PreviewProps) {
  const { w, h, properties } = widget;
  const { data, dark_color: dark, light_color: light } = propsOf(widget, 'lv_barcode');
  // Encoded anew only when the data change. If no modules come back, the box stays empty.
  const modules = useMemo(() => encodeBarcodeText(data), [data]);
  const scale = barcodeScale(properties);
  const isUpright = barcodeLengthAxis(properties) === 'h';
  // Follows from the code and not from the widget, so it may be shorter or longer than that.
  const length = (modules?.length ?? 0) * scale;
  return (
    <PreviewBox look={look} style={{ overflow: 'hidden' }}>
      {modules && (
        <svg
          width={isUpright ? w : length}
          height={isUpright ? length : h}
          shapeRendering="crispEdges"
          style={{ display: 'block', backgroundColor: light }}
        >
          {darkModuleRuns(modules).map(([start, count]) => (
            <rect
              key={start}
              {...(isUpright
                ? { y: start * scale, width: w, height: count * scale }
                : { x: start * scale, width: count * scale, height: h })}
              fill={dark}
            />
          ))}
        </svg>
      )}
    </PreviewBox>
  );
}

/** Where each bar starts, and how many modules it is wide. */
function darkModuleRuns(modules: readonly boolean[]): readonly (readonly [number, number])[] {
  // Neighbouring dark modules become one bar, without seams: dark, dark, light, dark is "XX X" and
  // gives [0, 2] and [3, 1].
  return [
    ...modules
      .map((isDark) => (isDark ? 'X' : ' '))
      .join('')
      .matchAll(/X+/g),
  ].map(({ index, 0: bar }) => [index, bar.length]);
}
