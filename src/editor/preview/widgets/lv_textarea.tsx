import type { CSSProperties } from 'react';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { contentBox } from '../padded-boxes.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { ScrollArea } from './scroll-area.tsx';
import { TextBlock } from './text-block.tsx';

export function TextAreaPreview({ widget, look }: PreviewProps) {
  const { w, h } = widget;
  const { text, ...props } = propsOf(widget, 'lv_textarea');
  const isEmpty = text === '';
  const shown = props.password_mode === 'ON' ? '•'.repeat(text.length) : text;
  const isUnbroken = props.wrap_mode !== 'ON';
  const cursor = <span style={{ ...look.partCss('cursor'), ...cursorCss }} />;
  return (
    <PreviewBox
      look={look}
      style={{
        textAlign: textAligns.get(props.align) ?? 'left',
        ...(isEmpty && { color: placeholderColor }),
      }}
    >
      <ScrollArea
        look={look}
        isWrapped={!isUnbroken}
        showsEnd={look.traits.showsTextEnd}
        style={look.placed({ x: 0, y: 0, w, h })}
      >
        <div style={{ minWidth: contentBox(look).w }}>
          {isEmpty && <div style={{ position: 'absolute' }}>{cursor}</div>}
          <TextBlock isUnbroken={isUnbroken} cursor={!isEmpty && cursor}>
            {shown || props.placeholder}
          </TextBlock>
        </div>
      </ScrollArea>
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
