import type { CSSProperties } from 'react';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { TextBlock } from './text-block.tsx';

/** The label is as wide as its text: nothing breaks or shortens it, but the button cuts it off. */
export function ButtonPreview({ widget, look }: PreviewProps) {
  const { left, right } = look.growth();
  return (
    <PreviewBox look={look} style={boxCss}>
      <div style={{ flex: 1, minWidth: 0, marginLeft: left, marginRight: right }}>
        <TextBlock isUnbroken>{propsOf(widget, 'lv_btn').text}</TextBlock>
      </div>
    </PreviewBox>
  );
}

const boxCss: CSSProperties = {
  display: 'flex',
  alignItems: 'center',
  overflow: 'hidden',
  textAlign: 'center',
};
