/*
 * Draws a button with its label. Without an own text mode, `ButtonLabel` places the text; with
 * one, `FittedLabel` cuts it off at the button's edges and breaks, dots or aligns it by the mode.
 * `labelRoom` gives that label its horizontal place.
 */
import { propsOf } from '../../../model/widgets/props-of.ts';
import { contentInsets, middleOf } from '../padded-boxes.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps, WidgetLook } from '../widget-look.ts';
import { ButtonLabel, labelSide } from './button-label.tsx';
import { dottedLines } from './dotted-lines.ts';
import { TextBlock } from './text-block.tsx';

export function ButtonPreview({ widget, look }: PreviewProps) {
  // The mode is tested on the raw properties below, as only these tell whether it was set at all.
  const { text } = propsOf(widget, 'lv_btn');
  return (
    <PreviewBox look={look} style={{ textAlign: 'center' }}>
      {widget.properties.text_mode === undefined ? (
        <ButtonLabel look={look}>{text}</ButtonLabel>
      ) : (
        <FittedLabel look={look}>{text}</FittedLabel>
      )}
    </PreviewBox>
  );
}

/** With a text mode the label is as large as the button. Scrolling texts stand still. */
function FittedLabel({ look, children: text }: { look: WidgetLook; children: string }) {
  const { w, h } = look.widget;
  const { text_mode: textMode } = propsOf(look.widget, 'lv_btn');
  const { top, bottom } = contentInsets(look);
  // Only dots need lines broken by hand, because they depend on how many fit into the height.
  const breakLines =
    textMode === 'DOT'
      ? dottedLines({
          height: h,
          lineHeight: look.font().lineHeight,
          lineSpace: look.number('text_line_space'),
        })
      : undefined;
  // The label's top is put in the middle of the content, then moved up by half its own height,
  // which isn't known here.
  return (
    <div style={{ ...look.placed({ x: 0, y: 0, w, h }), overflow: 'hidden' }}>
      <div
        style={{
          position: 'absolute',
          ...labelRoom(look),
          textAlign: labelSide(look),
          top: top + Math.trunc((h - top - bottom) / 2),
          maxHeight: h,
          // In whole pixels, as LVGL halves them.
          transform: 'translateY(calc(-1 * round(down, 50%, 1px)))',
        }}
      >
        <TextBlock
          isUnbroken={!['WRAP', 'DOT'].includes(textMode)}
          lineAlign={textMode === 'CLIP' ? 'left' : undefined}
          keepsStart
          breakLines={breakLines}
        >
          {text}
        </TextBlock>
      </div>
    </div>
  );
}

/** A text on one side begins after the padding, and reaches to the other edge. */
function labelRoom(look: WidgetLook): { readonly left: number; readonly width: number } {
  const { w } = look.widget;
  const { left, right } = contentInsets(look);
  const pads = look.pads();
  const side = labelSide(look);
  if (side === 'left') return { left, width: w - pads.left };
  // The right edge ends at the content: with a padding of 10 and an inset of 12, left is -2 and
  // the width w - 10, which together reach w - 12.
  if (side === 'right') return { left: pads.right - right, width: w - pads.right };
  return { left: left + middleOf(w - left - right, w), width: w };
}
