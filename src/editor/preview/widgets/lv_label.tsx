/*
 * Draws a label's text inside its content box. The long mode decides whether lines may break, and
 * the look's traits decide where the text is cut: at the padding, or some way outside the border.
 */
import type { CSSProperties } from 'react';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { contentBox, drawnMargin } from '../padded-boxes.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps, WidgetLook } from '../widget-look.ts';
import { dottedLines } from './dotted-lines.ts';
import { TextBlock } from './text-block.tsx';

/** Scrolling texts stand still. */
export function LabelPreview({ widget, look }: PreviewProps) {
  const { text, long_mode: longMode } = propsOf(widget, 'lv_label');
  const room = contentBox(look);
  // With no room in one direction, only the box is drawn, without any text.
  if (room.w === 0 || room.h === 0) return <PreviewBox look={look} />;
  const { lineHeight } = look.font();
  const lineSpace = look.number('text_line_space');
  const breakLines =
    longMode === 'DOT' ? dottedLines({ height: room.h, lineHeight, lineSpace }) : undefined;
  const block = (
    <TextBlock isUnbroken={!['WRAP', 'DOT'].includes(longMode)} breakLines={breakLines}>
      {text}
    </TextBlock>
  );
  return look.traits.cutsLabelsAtPadding ? (
    <PreviewBox look={look}>
      <div style={{ ...look.placed(room), overflow: 'hidden' }}>{block}</div>
    </PreviewBox>
  ) : (
    <PreviewBox look={look} style={cutCss(look, lineHeight)}>
      {block}
    </PreviewBox>
  );
}

/** LVGL leaves room for letters that reach out of their line, or as much as the shadow needs. */
function cutCss(look: WidgetLook, lineHeight: number): CSSProperties {
  // CSS counts the clip margin from the inner edge of the border, so the border width is added.
  // With a line height of 20, a drawn margin of 3 and a border of 2, this gives 5 + 2 = 7.
  const margin = Math.max(lineHeight / 4, drawnMargin(look));
  return { overflow: 'clip', overflowClipMargin: look.number('border_width') + margin };
}
