import { useMemo } from 'react';
import {
  barcodeDataOrDefault,
  barcodeLengthAxis,
  barcodeScale,
} from '../../../model/widgets/barcode-size.ts';
import { encodeBarcodeText } from '../../../model/widgets/code128.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { colorProp } from '../widget-props.ts';

/** The bars keep their size. What doesn't fit into the widget is cut off. */
export function BarcodePreview({ widget, look }: PreviewProps) {
  const { w, h, properties } = widget;
  const text = barcodeDataOrDefault(properties);
  const modules = useMemo(() => encodeBarcodeText(text), [text]);
  const scale = barcodeScale(properties);
  const isUpright = barcodeLengthAxis(properties) === 'h';
  const length = (modules?.length ?? 0) * scale;
  return (
    <PreviewBox look={look} style={{ overflow: 'hidden' }}>
      {modules && (
        <svg
          width={isUpright ? w : length}
          height={isUpright ? length : h}
          shapeRendering="crispEdges"
          style={{ display: 'block', backgroundColor: colorProp(widget, 'light_color', '#FFFFFF') }}
        >
          {darkModuleRuns(modules).map(([start, count]) => (
            <rect
              key={start}
              {...(isUpright
                ? { y: start * scale, width: w, height: count * scale }
                : { x: start * scale, width: count * scale, height: h })}
              fill={colorProp(widget, 'dark_color', '#000000')}
            />
          ))}
        </svg>
      )}
    </PreviewBox>
  );
}

/** Where each bar starts, and how many modules it is wide. */
function darkModuleRuns(modules: readonly boolean[]): readonly (readonly [number, number])[] {
  return [
    ...modules
      .map((isDark) => (isDark ? 'X' : ' '))
      .join('')
      .matchAll(/X+/g),
  ].map(({ index, 0: bar }) => [index, bar.length]);
}
