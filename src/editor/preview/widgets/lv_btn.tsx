import { PreviewBox } from '../preview-box.tsx';
import { justifyText, longModeCss } from '../text-css.ts';
import type { PreviewProps } from '../widget-look.ts';
import { textProp } from '../widget-props.ts';

export function ButtonPreview({ widget, look }: PreviewProps) {
  const justifyContent = justifyText(look.value('text_align'));
  return (
    <PreviewBox look={look} style={{ display: 'flex', alignItems: 'center', justifyContent }}>
      <span style={longModeCss(textProp(widget, 'text_mode', 'WRAP'))}>
        {textProp(widget, 'text')}
      </span>
    </PreviewBox>
  );
}
