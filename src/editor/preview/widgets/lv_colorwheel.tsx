import type { CSSProperties } from 'react';
import { PreviewBox } from '../preview-box.tsx';
import { colorWithOpa } from '../styles/css-colors.ts';
import type { PreviewProps } from '../widget-look.ts';

export function ColorwheelPreview({ widget: { w, h }, look }: PreviewProps) {
  const radius = w / 2;
  const ringWidth = Math.max(1, Math.min(radius, look.number('arc_width')));
  const knobRadius = ringWidth / 2 + look.number('pad_left', 'knob');
  const knobY = h / 2 + (w - ringWidth) / 2;
  return (
    <PreviewBox look={look}>
      <div
        style={{
          ...look.placed({ x: 0, y: h / 2 - radius, w, h: w }),
          ...hueRing,
          maskImage: ringMask(radius - ringWidth),
        }}
      />
      <div
        style={{
          ...look.partCss('knob'),
          ...look.placed({
            x: radius - knobRadius,
            y: knobY - knobRadius,
            w: 2 * knobRadius,
            h: 2 * knobRadius,
          }),
          borderRadius: '9999px',
          backgroundColor: colorWithOpa('#ff0000', look.value('bg_opa', 'knob')),
        }}
      />
    </PreviewBox>
  );
}

const hueRing: CSSProperties = {
  borderRadius: '9999px',
  backgroundImage: 'conic-gradient(cyan, lime, yellow, red, magenta, blue, cyan)',
};

function ringMask(innerRadius: number): string {
  return `radial-gradient(circle, transparent ${innerRadius}px, black ${innerRadius}px)`;
}
