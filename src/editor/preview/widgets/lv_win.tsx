/*
 * Draws a window as a header over a scrollable content area. The header holds the title and,
 * behind it, the buttons in the order of their list. The content box is divided from the top: the
 * header takes its set height, and the content has what is left.
 */
import type { CSSProperties } from 'react';
import { hasOwnBackground } from '../../../model/widgets/lv_win.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WinButton } from '../../../model/widgets/widget-lists.ts';
import { contentBox } from '../padded-boxes.ts';
import { PreviewBox } from '../preview-box.tsx';
import { noPadding } from '../styles/side-css.ts';
import type { PreviewProps, WidgetLook } from '../widget-look.ts';
import { innerCss, innerLook } from './derived-looks.ts';
import { ScrollArea } from './scroll-area.tsx';
import { SymbolText } from './symbol-text.tsx';
import { TextBlock } from './text-block.tsx';

export function WindowPreview({ widget, look }: PreviewProps) {
  const { x, y, w, h } = contentBox(look);
  const props = propsOf(widget, 'lv_win');
  // A negative height would move the content up out of the box, so it counts as 0.
  const headerHeight = Math.max(0, props.header_height);
  const header = { x, y, w, h: headerHeight };
  // In a box 200 high, a header of 50 leaves 150 for the content. A header of 250 leaves 0, and
  // the window cuts off what reaches beyond it.
  const content = { x, y: y + headerHeight, w, h: Math.max(0, h - headerHeight) };
  return (
    <PreviewBox look={look} style={{ overflow: 'hidden' }}>
      <div style={{ ...innerCss(look, 'lv_win@header'), ...look.placed(header), ...headerCss }}>
        <div style={titleCss}>
          <TextBlock>{props.title}</TextBlock>
        </div>
        {widget.winButtons?.map((button, index) => (
          <HeaderButton key={index} look={look} button={button} />
        ))}
      </div>
      <ScrollArea
        look={innerLook(look, 'lv_win@content', content)}
        mode={props.scrollbar_mode}
        isWrapped
        style={{
          ...innerCss(look, 'lv_win@content'),
          ...look.placed(content),
          ...(hasOwnBackground(widget) && { backgroundColor: 'transparent' }),
        }}
      >
        <TextBlock>{props.content}</TextBlock>
      </ScrollArea>
    </PreviewBox>
  );
}

const headerCss: CSSProperties = { display: 'flex', alignItems: 'center' };

/**
 * The title takes the room that the buttons leave. Without the minimum of 0 a long word would keep
 * it wide and push the buttons out.
 */
const titleCss: CSSProperties = { flex: 1, minWidth: 0 };

function HeaderButton({ look, button }: { look: WidgetLook; button: WinButton }) {
  // Undefined for a symbol button. When the look has no image for the source, the button is drawn
  // empty.
  const image = button.type === 'IMAGE' ? look.image(button.imageSrc) : undefined;
  // The order matters: padding and size come after the button's theme style and replace what it
  // sets. Without shrinking, each button keeps its set width beside a long title.
  return (
    <span
      style={{
        ...innerCss(look, 'lv_btn'),
        ...noPadding,
        position: 'relative',
        flex: 'none',
        width: button.width,
        height: button.height,
      }}
    >
      <span style={buttonContentCss}>
        {image && <img src={image.url} width={image.w} height={image.h} alt="" />}
        {button.type === 'SYMBOL' && <SymbolText>{button.symbol ?? ''}</SymbolText>}
      </span>
    </span>
  );
}

/** Cut at the straight edges, and not at the round corners. */
const buttonContentCss: CSSProperties = {
  position: 'absolute',
  inset: 0,
  display: 'grid',
  placeContent: 'center',
  overflow: 'hidden',
};
