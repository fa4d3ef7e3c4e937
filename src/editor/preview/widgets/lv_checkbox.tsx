import type { CSSProperties } from 'react';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { checkedLook } from '../checked-look.ts';
import { contentBox } from '../padded-boxes.ts';
import { PartBox } from '../part-box.tsx';
import { PreviewBox } from '../preview-box.tsx';
import { previewPalette } from '../styles/preview-palette.ts';
import type { PreviewProps } from '../widget-look.ts';
import { TextBlock } from './text-block.tsx';

export function CheckboxPreview({ widget, look }: PreviewProps) {
  const { isChecked, state } = checkedLook(look);
  const { x, y } = contentBox(look);
  const { lineHeight } = look.font();
  const { left, right, top, bottom } = look.pads('indicator', state);
  const box = { x, y, w: lineHeight + left + right, h: lineHeight + top + bottom };
  const text = {
    x: x + box.w - 1 + look.number('pad_column'),
    y: y + Math.trunc((box.h - lineHeight) / 2),
    w: widget.w,
    h: widget.h,
  };
  const color = look.color('text_color', 'indicator', state) ?? previewPalette.card;
  return (
    <PreviewBox look={look}>
      <PartBox look={look} part="indicator" state={state} box={box}>
        {isChecked && <div style={{ ...tickCss, color }}>{'\uF00C'}</div>}
      </PartBox>
      <div style={look.placed(text)}>
        <TextBlock isUnbroken>{propsOf(widget, 'lv_checkbox').text}</TextBlock>
      </div>
    </PreviewBox>
  );
}

/** In the theme's small font, whatever the size of the text. */
const tickCss: CSSProperties = {
  display: 'grid',
  placeContent: 'center',
  height: '100%',
  fontSize: 14,
  lineHeight: 0,
};
