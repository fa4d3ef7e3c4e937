import { propsOf } from '../../../model/widgets/props-of.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { contentBox } from '../padded-boxes.ts';
import { dottedLines } from './dotted-lines.ts';
import { TextBlock } from './text-block.tsx';

/** Scrolling texts stand still. */
export function LabelPreview({ widget, look }: PreviewProps) {
  const { text, long_mode: longMode } = propsOf(widget, 'lv_label');
  const { lineHeight } = look.font();
  const room = {
    height: contentBox(look).h,
    lineHeight,
    lineSpace: look.number('text_line_space'),
  };
  // LVGL leaves room for letters that reach out of their line.
  const cutCss = { overflow: 'clip', overflowClipMargin: lineHeight / 4 };
  switch (longMode) {
    case 'WRAP':
      return (
        <PreviewBox look={look} style={cutCss}>
          <TextBlock>{text}</TextBlock>
        </PreviewBox>
      );
    case 'DOT':
      return (
        <PreviewBox look={look} style={{ overflow: 'hidden' }}>
          <TextBlock breakLines={dottedLines(room)}>{text}</TextBlock>
        </PreviewBox>
      );
    default:
      return (
        <PreviewBox look={look} style={cutCss}>
          <TextBlock isUnbroken>{text}</TextBlock>
        </PreviewBox>
      );
  }
}
