/*
 * Draws a colour wheel as a ring with a conic gradient, and a round knob at its lower side. The
 * ring is a transparent border whose background shows through a mask, which leaves the middle
 * open. Ring width and knob padding decide the knob's size and how far it may reach out of the
 * widget.
 */
import type { CSSProperties } from 'react';
import { PartBox } from '../part-box.tsx';
import { PreviewBox } from '../preview-box.tsx';
import { colorWithOpa } from '../styles/css-colors.ts';
import type { PreviewProps } from '../widget-look.ts';

export function ColorwheelPreview({ widget: { w, h }, look }: PreviewProps) {
  const ringWidth = Math.max(1, Math.min(w / 2, look.number('arc_width')));
  // The left padding serves for all sides. A width of 200, a ring of 20 and a padding of 5 give a
  // radius of 15 and a middle at 100, 189.
  const knobRadius = Math.trunc(ringWidth / 2) + look.number('pad_left', 'knob');
  const knobX = Math.trunc(w / 2);
  // LVGL counts from above as if the wheel were as high as it is wide, and a pixel too little.
  const knobY = knobX + Math.trunc((w - ringWidth) / 2) - 1;
  return (
    <PreviewBox
      look={look}
      style={{ overflow: 'clip', overflowClipMargin: look.number('pad_left', 'knob') + 2 }}
    >
      <div style={{ ...look.placed({ x: 0, y: 0, w, h }), ...ringCss(w / 2, ringWidth) }} />
      <PartBox
        look={look}
        part="knob"
        box={{
          x: knobX - knobRadius,
          y: knobY - knobRadius,
          w: 2 * knobRadius + 1,
          h: 2 * knobRadius + 1,
        }}
        css={{
          borderRadius: '9999px',
          backgroundColor: colorWithOpa('#ff0000', look.value('bg_opa', 'knob')),
        }}
      />
    </PreviewBox>
  );
}

/** A circle of short lines, of which one sees what lies between two widgets' round outlines. */
function ringCss(radius: number, width: number): CSSProperties {
  // Grows with the radius: for 100 it is trunc(7.38) + 2 = 9.
  const lineWidth = Math.trunc((Math.trunc(radius) * 628) / 85 / 100) + 2;
  const [inner, outer] = [radius - width - lineWidth, radius + lineWidth];
  const lines = `radial-gradient(circle, #0000 ${inner}px, #000 ${inner}px ${outer}px, #0000 ${outer}px)`;
  const all = 'linear-gradient(#000, #000)';
  // The entries of the mask lists belong together by position. The two full layers, clipped to
  // padding box and border box, cancel each other out inside, which leaves the border; the circle
  // of lines is then intersected with it.
  return {
    border: `${width}px solid transparent`,
    borderRadius: '9999px',
    backgroundImage: 'conic-gradient(cyan, lime, yellow, red, magenta, blue, cyan)',
    backgroundOrigin: 'border-box',
    maskImage: `${lines}, ${all}, ${all}`,
    maskOrigin: 'border-box',
    maskClip: 'no-clip, padding-box, border-box',
    maskComposite: 'intersect, exclude, add',
  };
}
