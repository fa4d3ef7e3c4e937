import type { CSSProperties } from 'react';
import { PreviewBox } from '../preview-box.tsx';
import { previewPalette } from '../styles/preview-palette.ts';
import { wrappedText } from '../text-css.ts';
import type { PreviewProps } from '../widget-look.ts';
import { textProp } from '../widget-props.ts';

export function TextAreaPreview({ widget, look }: PreviewProps) {
  const text = textProp(widget, 'text');
  const shown = textProp(widget, 'password_mode') === 'ON' ? '•'.repeat(text.length) : text;
  const isWrapped = textProp(widget, 'wrap_mode') === 'ON';
  return (
    <PreviewBox
      look={look}
      style={{
        ...(isWrapped ? wrappedText : { whiteSpace: 'pre' }),
        overflow: 'hidden',
        textAlign: textAligns.get(textProp(widget, 'align')) ?? 'left',
        ...(text === '' && { color: previewPalette.textMuted }),
      }}
    >
      {shown || textProp(widget, 'placeholder')}
      <span
        style={{
          ...look.partCss('cursor'),
          display: 'inline-block',
          height: look.font().lineHeight,
          verticalAlign: 'text-bottom',
        }}
      />
    </PreviewBox>
  );
}

const textAligns: ReadonlyMap<string, CSSProperties['textAlign']> = new Map([
  ['CENTER', 'center'],
  ['RIGHT', 'right'],
]);
