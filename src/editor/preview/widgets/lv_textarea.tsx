import type { CSSProperties } from 'react';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { textProp } from '../widget-props.ts';
import { TextBlock } from './text-block.tsx';

export function TextAreaPreview({ widget, look }: PreviewProps) {
  const text = textProp(widget, 'text');
  const shown = textProp(widget, 'password_mode') === 'ON' ? '•'.repeat(text.length) : text;
  const cursor = <span style={{ ...look.partCss('cursor'), ...cursorCss }} />;
  return (
    <PreviewBox
      look={look}
      style={{
        overflow: 'hidden',
        textAlign: textAligns.get(textProp(widget, 'align')) ?? 'left',
        ...(text === '' && { color: placeholderColor }),
      }}
    >
      {text === '' && <div className="text-line">{cursor}</div>}
      <div style={{ marginTop: text === '' ? -look.font().lineHeight : 0 }}>
        <TextBlock
          isUnbroken={textProp(widget, 'wrap_mode') !== 'ON'}
          cursor={text !== '' && cursor}
        >
          {shown || textProp(widget, 'placeholder')}
        </TextBlock>
      </div>
    </PreviewBox>
  );
}

/** The theme's, which has no part for it. */
const placeholderColor = '#bdbdbd';

/** It begins a pixel before the next letter, and takes no room. */
const cursorCss: CSSProperties = {
  display: 'inline-block',
  boxSizing: 'border-box',
  width: 2,
  height: 'var(--line-height)',
  marginLeft: -1,
  marginRight: -1,
  verticalAlign: 'calc(-1 * var(--base-line))',
};

const textAligns: ReadonlyMap<string, CSSProperties['textAlign']> = new Map([
  ['CENTER', 'center'],
  ['RIGHT', 'right'],
]);
