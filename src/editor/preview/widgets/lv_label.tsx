import { PreviewBox } from '../preview-box.tsx';
import { longModeCss } from '../text-css.ts';
import type { PreviewProps } from '../widget-look.ts';
import { textProp } from '../widget-props.ts';

export function LabelPreview({ widget, look }: PreviewProps) {
  return (
    <PreviewBox look={look} style={longModeCss(textProp(widget, 'long_mode', 'WRAP'))}>
      {textProp(widget, 'text')}
    </PreviewBox>
  );
}
