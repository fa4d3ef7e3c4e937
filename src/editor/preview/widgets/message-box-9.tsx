/*
 * Draws a message box as a column with a header bar, a scrollable text and a footer of buttons.
 * Both bars have the same height, taken from the header's style, and the text area gets the rest
 * of the content box. The footer measures its buttons after they are laid out: as long as they fit
 * they are spread evenly, and otherwise they are pushed over each other by a negative margin.
 */
import type { CSSProperties } from 'react';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { contentBox, contentInsets, middleOf } from '../padded-boxes.ts';
import { PreviewBox } from '../preview-box.tsx';
import { noPadding } from '../styles/side-css.ts';
import type { WidgetLook } from '../widget-look.ts';
import { innerCss, innerLook } from './derived-looks.ts';
import { labelPartCss } from './label-part-css.ts';
import { type MessageBoxProps, messageTextCss } from './message-box-content.ts';
import { ScrollArea } from './scroll-area.tsx';
import { SymbolText } from './symbol-text.tsx';
import { TextBlock } from './text-block.tsx';
import { useMeasured } from './use-measured.ts';

/** A header and a row of buttons, each only when something is in it; the text has the rest. */
export function MessageBox9(props: MessageBoxProps) {
  const { look, title, text, hasCloseButton, buttons, buttonSize } = props;
  const hasHeader = title !== '' || hasCloseButton;
  const bars = [hasHeader, buttons.length > 0].filter(Boolean);
  const { w, h } = contentBox(look);
  // In a content box 200 high, two bars of 40 leave 120 for the text, and one leaves 160. Bars
  // that are higher than the box leave 0.
  const height = Math.max(0, h - bars.length * barHeight(look));
  const content = innerLook(look, 'lv_msgbox@content', { w, h: height });
  const { scrollbar_mode: scrollbarMode } = propsOf(look.widget, 'lv_msgbox');
  return (
    <PreviewBox look={look} style={columnCss}>
      {hasHeader && (
        <div style={{ ...innerCss(look, 'lv_msgbox@header'), ...barCss(look) }}>
          {/* The header has a text colour of its own. */}
          <div style={{ ...labelPartCss(look, 'title'), ...titleCss }}>
            <TextBlock>{title}</TextBlock>
          </div>
          {hasCloseButton && (
            <div style={closeCss(look)}>
              <SymbolText>{'\uF00D'}</SymbolText>
            </div>
          )}
        </div>
      )}
      <ScrollArea look={content} mode={scrollbarMode} isWrapped style={{ ...contentCss, height }}>
        <div style={{ ...innerCss(look, 'lv_msgbox@content'), ...noPadding }}>
          <div style={messageTextCss(look, 'text')}>
            <TextBlock>{text}</TextBlock>
          </div>
        </div>
      </ScrollArea>
      {buttons.length > 0 && <Footer look={look} buttons={buttons} buttonSize={buttonSize} />}
    </PreviewBox>
  );
}

type FooterProps = Pick<MessageBoxProps, 'look' | 'buttons' | 'buttonSize'>;

/** Buttons that are wider than the message box overlap, where the page would cut the last ones. */
function Footer({ look, buttons, buttonSize }: FooterProps) {
  // Counts as 0 until the row has been measured, which gives evenly spread buttons without a
  // margin.
  const { ref, measured: space = 0 } = useMeasured(spaceBetween);
  const spacing = space < 0 ? { marginLeft: Math.trunc(space) } : {};
  const pads = innerLook(look, 'lv_msgbox@footer', look.widget).pads();
  // The height inside the footer's padding, which a button without a set height fills.
  const room = barHeight(look) - pads.top - pads.bottom;
  const { w: width, h: height = room } = buttonSize;
  // Without a set width a button is as wide as its label and side padding. With one, the side
  // padding goes, so that the label has the whole width. The vertical padding is always 0, as the
  // label's own margin places it.
  const css: CSSProperties = {
    ...look.partCss('button'),
    ...look.fontCss('button'),
    ...centred,
    ...(width !== undefined && { ...noPadding, width }),
    paddingTop: 0,
    paddingBottom: 0,
    alignContent: 'start',
    alignSelf: 'start',
    height,
    marginTop: Math.trunc((room - height) / 2),
  };
  // Serves to read insets, padding and font as the button part has them. The width plays no part
  // in placing the label vertically.
  const button = innerLook(look, 'lv_btn', { w: 0, h: height }, { button: 'main' });
  const { top, bottom } = contentInsets(button);
  // The label is placed by a number from the top instead of by CSS centring, so that it lies where
  // the shared rule for middles puts it.
  const textTop = button.pads().top + middleOf(height - top - bottom, button.font().lineHeight);
  return (
    <div
      ref={ref}
      style={{
        ...innerCss(look, 'lv_msgbox@footer'),
        ...barCss(look),
        justifyContent: space < 0 ? 'flex-start' : 'space-evenly',
      }}
    >
      {buttons.map((label, index) => (
        <div key={index} style={{ ...css, ...spacing }}>
          <div style={{ marginTop: textTop }}>
            <TextBlock isUnbroken>{label}</TextBlock>
          </div>
        </div>
      ))}
    </div>
  );
}

/** In px, before and after each child of a row; less than 0 when they need more than there is. */
function spaceBetween(row: HTMLDivElement): number {
  // With 200 px inside the padding, two buttons of 90 and a gap of 8 need 188, and the 12 left
  // over make 4 for each of 3 spaces. Three such buttons need 286, which gives -21.5 and a margin
  // of -21.
  const { paddingLeft, paddingRight, columnGap } = getComputedStyle(row);
  const children = [...row.children] as HTMLElement[];
  // The computed gap can be the word normal, which parses to NaN and counts as 0.
  const gaps = (parseFloat(columnGap) || 0) * (children.length - 1);
  // The offset width leaves out margins, so the negative margin set from this result doesn't
  // change the next measurement.
  const needed = children.reduce((sum, child) => sum + child.offsetWidth, gaps);
  const given = row.clientWidth - parseFloat(paddingLeft) - parseFloat(paddingRight);
  return (given - needed) / (children.length + 1);
}

const columnCss: CSSProperties = { display: 'flex', flexDirection: 'column', overflow: 'hidden' };

/** The middle of a title is seen when it is too long. */
const titleCss: CSSProperties = { flex: 1, minWidth: 0 };

/**
 * Keeps its computed height in the column. It would otherwise shrink when the rows need more room
 * than there is.
 */
const contentCss: CSSProperties = { position: 'relative', flex: 'none' };

const centred: CSSProperties = {
  boxSizing: 'border-box',
  display: 'grid',
  placeContent: 'center',
  flex: 'none',
  height: '100%',
  whiteSpace: 'nowrap',
};

/**
 * The height includes padding and border, so that a bar takes exactly what was subtracted for it
 * from the text area.
 */
function barCss(look: WidgetLook): CSSProperties {
  return {
    boxSizing: 'border-box',
    display: 'flex',
    alignItems: 'center',
    flex: 'none',
    height: barHeight(look),
    overflow: 'hidden',
  };
}

/**
 * As wide as the bar is high, and as high as the bar's padding allows.
 */
function closeCss(look: WidgetLook): CSSProperties {
  return { ...innerCss(look, 'lv_btn'), ...noPadding, ...centred, width: barHeight(look) };
}

/**
 * Used for the footer too, so a style that changes the header's height changes both bars and the
 * room for the text.
 */
function barHeight(look: WidgetLook): number {
  return innerLook(look, 'lv_msgbox@header', look.widget).number('height');
}
