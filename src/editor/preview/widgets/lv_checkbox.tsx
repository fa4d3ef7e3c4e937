import type { CSSProperties } from 'react';
import { checkedLook } from '../checked-look.ts';
import { PreviewBox } from '../preview-box.tsx';
import { previewPalette } from '../styles/preview-palette.ts';
import { noPadding } from '../styles/side-css.ts';
import { wrappedText } from '../text-css.ts';
import type { PreviewProps } from '../widget-look.ts';
import { textProp } from '../widget-props.ts';

export function CheckboxPreview({ widget, look }: PreviewProps) {
  const { isChecked, state } = checkedLook(look);
  const side = look.font().lineHeight + 2 * look.pads('indicator', state).top;
  return (
    <PreviewBox look={look} style={{ display: 'flex', alignItems: 'center' }}>
      <div
        style={{
          ...look.partCss('indicator', { state }),
          ...noPadding,
          ...tickBox,
          width: side,
          height: side,
        }}
      >
        {isChecked && (
          <Tick size={0.6 * side} color={look.color('text_color', 'indicator', state)} />
        )}
      </div>
      <span style={wrappedText}>{textProp(widget, 'text')}</span>
    </PreviewBox>
  );
}

const tickBox: CSSProperties = {
  display: 'grid',
  placeItems: 'center',
  flex: 'none',
  boxSizing: 'border-box',
};

function Tick({ size, color = previewPalette.card }: { size: number; color?: string }) {
  return (
    <svg width={size} height={size} viewBox="0 0 12 12" fill="none" stroke={color} strokeWidth={2}>
      <polyline points="2,6 5,9 10,3" />
    </svg>
  );
}
