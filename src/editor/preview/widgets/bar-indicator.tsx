import type { CSSProperties } from 'react';
import { boxCss } from '../padded-boxes.ts';
import { noPadding } from '../styles/side-css.ts';
import type { WidgetLook } from '../widget-look.ts';
import type { BarLayout } from './bar-layout.ts';

interface BarIndicatorProps {
  readonly look: WidgetLook;
  readonly layout: BarLayout;
}

/** The filled part of a bar or slider. It never shows beyond the rounded ends of the whole. */
export function BarIndicator({ look, layout: { track, indicator, isEmpty } }: BarIndicatorProps) {
  if (isEmpty) return null;
  const { w, h } = look.widget;
  const hasGlow = ['shadow_width', 'outline_width'].some(
    (property) => look.number(property, 'indicator') > 0,
  );
  const [left, top] = [indicator.x - track.x, indicator.y - track.y];
  const image = look.backgroundImageCss('indicator');
  // A gradient runs through the whole track, of which the indicator shows a piece.
  const fill = {
    '--gradient-size': `${track.w}px ${track.h}px`,
    '--gradient-place': `${-left}px ${-top}px`,
    backgroundSize: 'var(--gradient-size)',
    backgroundPosition: 'var(--gradient-place)',
  } as CSSProperties;
  return (
    <div
      style={{
        ...look.placed(track),
        borderRadius: Math.min(look.number('radius'), w / 2, h / 2),
        // Only the fill is cut in LVGL. CSS would cut the shadow as well.
        overflow: hasGlow ? 'visible' : 'hidden',
      }}
    >
      <div
        style={{
          ...fill,
          ...look.partCss('indicator'),
          ...noPadding,
          ...boxCss({ ...indicator, x: left, y: top }),
          ...(image && { backgroundImage: 'none', overflow: 'hidden' }),
        }}
      >
        {/* So does an image. */}
        {image && <div style={{ ...boxCss({ ...track, x: -left, y: -top }), ...image }} />}
      </div>
    </div>
  );
}
