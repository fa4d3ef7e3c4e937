/*
 * Draws a text area: its text in a scroll area with the cursor behind the last letter, and a
 * placeholder while the text is empty. The cursor is an element without width inside the text, so
 * that it follows line breaks and alignment without moving a letter. Its visible box is placed
 * around that point.
 */
import type { CSSProperties } from 'react';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { contentBox, cursorInsets, isCursorFitted } from '../padded-boxes.ts';
import { PreviewBox } from '../preview-box.tsx';
import { noPadding } from '../styles/side-css.ts';
import type { PreviewProps, WidgetLook } from '../widget-look.ts';
import { ScrollArea } from './scroll-area.tsx';
import { StraightCut } from './straight-cut.tsx';
import { TextBlock } from './text-block.tsx';

export function TextAreaPreview({ widget, look }: PreviewProps) {
  const { w, h } = widget;
  const { text, ...props } = propsOf(widget, 'lv_textarea');
  // A password of 6 letters shows 6 bullets. The placeholder still depends on the text itself.
  const shown = props.password_mode === 'ON' ? '•'.repeat(text.length) : text;
  const isUnbroken = props.wrap_mode !== 'ON';
  // Its width is the least width of the text block, so that a short line is aligned across the
  // whole content box and not within its own width.
  const content = contentBox(look);
  const cursor = (
    <span style={cursorCss}>
      <span style={{ ...look.partCss('cursor'), ...noPadding, ...cursorBoxCss(look) }} />
    </span>
  );
  // Alignments that the map doesn't have, among them a left one, end up as left.
  return (
    <PreviewBox look={look} style={{ textAlign: textAligns.get(props.align) ?? 'left' }}>
      {text === '' && <Placeholder look={look}>{props.placeholder}</Placeholder>}
      <ScrollArea
        look={look}
        isWrapped={!isUnbroken}
        showsEnd={look.traits.showsTextEnd}
        style={look.placed({ x: 0, y: 0, w, h })}
      >
        <div style={{ minWidth: content.w }}>
          <TextBlock isUnbroken={isUnbroken} cursor={cursor}>
            {shown}
          </TextBlock>
        </div>
      </ScrollArea>
    </PreviewBox>
  );
}

/** The placeholder scrolls with the empty line of the text only. What has no room is cut off. */
function Placeholder({ look, children }: { readonly look: WidgetLook; readonly children: string }) {
  const { x, y, w, h } = contentBox(look);
  const { fitsPlaceholders } = look.traits;
  // Where placeholders aren't fitted, the line may be as wide as the whole widget before it wraps,
  // although it starts at the content box.
  const room = fitsPlaceholders ? w : look.widget.w;
  // With a line height of 20 and 14 px of room, the placeholder moves up by 6. With enough room it
  // stays.
  const scrolled = fitsPlaceholders ? Math.max(0, look.font().lineHeight - h) : 0;
  return (
    <StraightCut look={look}>
      <div
        style={{ ...look.placed({ x, y: y - scrolled, w: room, h: 0 }), color: placeholderColor }}
      >
        <TextBlock>{children}</TextBlock>
      </div>
    </StraightCut>
  );
}

/** The theme's, which has no part for it. */
const placeholderColor = '#bdbdbd';

/** Stands where the next letter would, and takes no room. */
const cursorCss: CSSProperties = {
  position: 'relative',
  display: 'inline-block',
  width: 0,
  height: 'var(--line-height)',
  verticalAlign: 'calc(-1 * var(--base-line))',
};

/** As wide as a blank of the text in LVGL 8, and no wider than its border and padding in LVGL 9. */
function cursorBoxCss(look: WidgetLook): CSSProperties {
  // The insets push the edges outwards from the place of the next letter. They are added to the
  // width too, so that the blank's width remains between them.
  const { left, right, top, bottom } = cursorInsets(look);
  return {
    position: 'absolute',
    boxSizing: 'border-box',
    left: -left,
    top: -top,
    bottom: -bottom,
    width: (isCursorFitted(look) ? blankWidth(look) : 0) + left + right,
  };
}

function blankWidth(look: WidgetLook): number {
  // A font size of 14 gives 3.64, rounded to 4 px.
  return Math.round(look.font().size * 0.26);
}

const textAligns: ReadonlyMap<string, CSSProperties['textAlign']> = new Map([
  ['CENTER', 'center'],
  ['RIGHT', 'right'],
]);
