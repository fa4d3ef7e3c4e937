import { propsOf } from '../../../model/widgets/props-of.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { ButtonLabel } from './button-label.tsx';

export function ButtonPreview({ widget, look }: PreviewProps) {
  return (
    <PreviewBox look={look} style={{ textAlign: 'center' }}>
      <ButtonLabel look={look}>{propsOf(widget, 'lv_btn').text}</ButtonLabel>
    </PreviewBox>
  );
}
