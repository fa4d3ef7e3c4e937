/*
 * Draws a message box as a column of up to three rows: title with close button, text, and a button
 * matrix. The first and last row are left out when they have nothing to show. The rows keep their
 * own heights and follow each other, so a higher text moves the buttons down, and the box cuts off
 * what no longer fits. Button sizes start from fixed heights and are corrected by the line height
 * of the project's font.
 */
import type { CSSProperties } from 'react';
import { buttonHeight8, closeButtonHeight8 } from '../../../model/geometry/child-area.ts';
import { usualLineHeight } from '../../../model/typographies/line-height.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { themeFontName } from '../fonts/part-fonts.ts';
import { contentBox } from '../padded-boxes.ts';
import { PreviewBox } from '../preview-box.tsx';
import { noPadding } from '../styles/side-css.ts';
import type { WidgetLook } from '../widget-look.ts';
import { ButtonMatrix } from './button-matrix.tsx';
import { innerCss, innerLook, themedText } from './derived-looks.ts';
import { type MessageBoxProps, messageTextCss } from './message-box-content.ts';
import { SymbolText } from './symbol-text.tsx';
import { TextBlock } from './text-block.tsx';

/** Title, text and buttons below each other. The text has its row even when there is none. */
export function MessageBox8(props: MessageBoxProps) {
  const { look, title, text, hasCloseButton, buttons } = props;
  return (
    <PreviewBox look={look} style={rowsCss}>
      {(title || hasCloseButton) && (
        <div style={{ ...titleRowCss, columnGap: look.number('pad_column') }}>
          <div style={{ ...messageTextCss(look, 'title'), ...titleCss }}>
            <TextBlock isUnbroken>{title}</TextBlock>
          </div>
          {hasCloseButton && (
            <div style={closeCss(look)}>
              <SymbolText>{'\uF00D'}</SymbolText>
            </div>
          )}
        </div>
      )}
      <div style={contentCss(look.widget)}>
        <div style={messageTextCss(look, 'text')}>
          <TextBlock>{text}</TextBlock>
        </div>
      </div>
      {buttons.length > 0 && <MessageButtons {...props} />}
    </PreviewBox>
  );
}

const rowsCss: CSSProperties = { display: 'flex', flexDirection: 'column', overflow: 'hidden' };

/**
 * A title higher than the close button leaves the button at the top of the row.
 */
const titleRowCss: CSSProperties = { display: 'flex', alignItems: 'flex-start' };

/** One that is too long scrolls on the device. */
const titleCss: CSSProperties = { flex: 1, minWidth: 0, overflow: 'hidden' };

/** The content grows with the widgets in it, and the buttons make room. */
function contentCss({ children }: WidgetNode): CSSProperties {
  // Visible children that end at 40 and 70 make the content at least 70 high. Hidden ones don't
  // count, and without children the minimum is 0, so that the text alone decides.
  const bottoms = children.filter(({ hidden }) => !hidden).map(({ y, h }) => y + h);
  return { flex: 'none', minHeight: Math.max(0, ...bottoms), overflow: 'hidden' };
}

/**
 * Width and height grow by the same amount, so the button stays a square with any font.
 */
function closeCss(look: WidgetLook): CSSProperties {
  return {
    ...innerCss(look, 'lv_btn'),
    ...noPadding,
    display: 'grid',
    placeContent: 'center',
    flex: 'none',
    width: closeButtonHeight8 + extraLineHeight(look),
    height: closeButtonHeight8 + extraLineHeight(look),
  };
}

/** Before the message box gets a font of its own, LVGL has made the buttons for the project's. */
function extraLineHeight(look: WidgetLook): number {
  return look.font(themeFontName).lineHeight - usualLineHeight;
}

function MessageButtons({ look, buttons, buttonSize }: MessageBoxProps) {
  // The defaults apply to each side on its own. Three buttons without a set width ask for 258 px,
  // and a set height is used without the font's correction.
  const { w = 86 * buttons.length, h = buttonHeight8 + extraLineHeight(look) } = buttonSize;
  // The width ends at the content box, so that the buttons become narrower instead of being cut
  // off.
  const size = { w: Math.min(w, contentBox(look).w), h };
  const matrix = innerLook(look, 'lv_msgbox@btns', size, { button: 'items' });
  // The CSS is worked out once and shared, as no button of the row differs in style.
  const css = matrix.partCss('items', { base: themedText });
  return (
    <div style={{ position: 'relative', flex: 'none', width: size.w, height: size.h }}>
      <ButtonMatrix look={matrix} rows={[buttons.map((text) => ({ text, css }))]} />
    </div>
  );
}
