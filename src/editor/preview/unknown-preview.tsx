/*
 * Draws a dashed card with the bare type name in its middle, handing `outlined` to `PreviewBox` as
 * the style.
 */
import type { CSSProperties } from 'react';
import { PreviewBox } from './preview-box.tsx';
import { previewPalette } from './styles/preview-palette.ts';
import { borderCss } from './styles/side-css.ts';
import type { PreviewProps } from './widget-look.ts';

/** For a type that the project's LVGL doesn't have. */
export function UnknownPreview({ widget, look }: PreviewProps) {
  return (
    <PreviewBox look={look} style={outlined}>
      {widget.type}
    </PreviewBox>
  );
}

/**
 * One constant object, so each render passes `PreviewBox` the same reference.
 */
export const outlined: CSSProperties = {
  display: 'grid',
  placeContent: 'center',
  ...borderCss('FULL', { width: '1px', color: previewPalette.grey, style: 'dashed' }),
  backgroundColor: previewPalette.card,
  color: previewPalette.textMuted,
  fontSize: 10,
};
