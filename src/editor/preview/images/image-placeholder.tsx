/*
 * Shows an icon above a short text in a bordered, centred column, at the place and size that
 * PreviewBox gives the widget.
 */
import { ImageIcon } from 'lucide-react';
import type { CSSProperties } from 'react';
import { PreviewBox } from '../preview-box.tsx';
import { previewPalette } from '../styles/preview-palette.ts';
import { borderCss } from '../styles/side-css.ts';
import type { WidgetLook } from '../widget-look.ts';

interface ImagePlaceholderProps {
  readonly look: WidgetLook;
  readonly text: string;
  readonly iconSize?: number;
  readonly style?: CSSProperties;
}

/** Stands for a widget whose image is not chosen, or not there. */
export function ImagePlaceholder({ look, text, iconSize = 22, style }: ImagePlaceholderProps) {
  // Later styles win: `style` replaces single defaults of placeholderCss, and PreviewBox then lays
  // the widget's own style over both, so a radius set on the widget beats the 3 here.
  return (
    <PreviewBox look={look} style={{ ...placeholderCss, ...style }}>
      <ImageIcon size={iconSize} />
      {text}
    </PreviewBox>
  );
}

const placeholderCss: CSSProperties = {
  display: 'flex',
  flexDirection: 'column',
  alignItems: 'center',
  justifyContent: 'center',
  overflow: 'hidden',
  ...borderCss('FULL', { width: '1px', color: previewPalette.grey }),
  borderRadius: 3,
  backgroundColor: previewPalette.card,
  color: previewPalette.textMuted,
  fontSize: 10,
};
