import type { CSSProperties } from 'react';
import type { Insets } from '../../model/geometry/insets.ts';
import { borderOf } from './border-on-top.tsx';
import type { WidgetLook } from './widget-look.ts';

interface BackgroundImageProps {
  readonly look: WidgetLook;
  readonly part?: string;
  readonly state?: string;
  /** The edges of the widget or its part. */
  readonly style: CSSProperties;
  /** How far these have grown, as the image does not. */
  readonly growth?: Insets;
}

/** Lies over the background colour, and below the border. */
export function BackgroundImage(props: BackgroundImageProps) {
  const { look, part = 'main', state, style, growth = noGrowth } = props;
  const image = look.backgroundImageCss(part, state);
  if (!image) return null;
  const border = look.filtered(borderOf(look, part, state), part, state);
  return (
    <>
      <div style={{ ...style, overflow: 'hidden', borderRadius: look.imageRadius(part, state) }}>
        <div style={{ position: 'absolute', ...growth, ...image }} />
      </div>
      {look.number('border_width', part, state) > 0 && (
        // A filter of the box around is for this one, too.
        <div style={{ ...style, ...border, filter: 'none' }} />
      )}
    </>
  );
}

const noGrowth: Insets = { left: 0, right: 0, top: 0, bottom: 0 };
