import { useMemo } from 'react';
import { PreviewBox } from '../preview-box.tsx';
import { encodeQrCode } from '../qr-code/qr-code.ts';
import type { PreviewProps } from '../widget-look.ts';
import { colorProp, textProp } from '../widget-props.ts';

export function QrCodePreview({ widget, look }: PreviewProps) {
  const data = textProp(widget, 'data');
  const modules = useMemo(() => (data === '' ? undefined : encodeQrCode(data)), [data]);
  const side = Math.min(widget.w, widget.h);
  const light = colorProp(widget, 'light_color', '#FFFFFF');
  return (
    <PreviewBox
      look={look}
      style={{ display: 'grid', placeContent: 'center', backgroundColor: light }}
    >
      {modules && (
        <svg
          width={side}
          height={side}
          viewBox={`0 0 ${modules.length} ${modules.length}`}
          shapeRendering="crispEdges"
        >
          <path d={darkModulesPath(modules)} fill={colorProp(widget, 'dark_color', '#000000')} />
        </svg>
      )}
    </PreviewBox>
  );
}

function darkModulesPath(rows: readonly (readonly boolean[])[]): string {
  return rows
    .flatMap((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : '')))
    .join('');
}
