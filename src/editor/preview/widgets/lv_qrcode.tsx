import { useMemo } from 'react';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { PreviewBox } from '../preview-box.tsx';
import { encodeQrCode } from '../qr-code/qr-code.ts';
import type { PreviewProps } from '../widget-look.ts';

export function QrCodePreview({ widget, look }: PreviewProps) {
  const { data, dark_color: dark, light_color: light } = propsOf(widget, 'lv_qrcode');
  const modules = useMemo(() => (data === '' ? undefined : encodeQrCode(data)), [data]);
  const side = Math.min(widget.w, widget.h);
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
          <path d={darkModulesPath(modules)} fill={dark} />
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
