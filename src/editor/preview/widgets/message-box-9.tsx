import type { CSSProperties } from 'react';
import { PreviewBox } from '../preview-box.tsx';
import { noPadding } from '../styles/side-css.ts';
import type { WidgetLook } from '../widget-look.ts';
import { innerCss, innerLook } from './derived-looks.ts';
import { labelPartCss } from './label-part-css.ts';
import { type MessageBoxProps, messageTextCss } from './message-box-content.ts';
import { SymbolText } from './symbol-text.tsx';
import { TextBlock } from './text-block.tsx';
import { useMeasured } from './use-measured.ts';

/** A header and a row of buttons, each only when something is in it; the text has the rest. */
export function MessageBox9(props: MessageBoxProps) {
  const { look, title, text, hasCloseButton, buttons, buttonSize } = props;
  const button: CSSProperties = {
    ...look.partCss('button'),
    ...look.fontCss('button'),
    ...centred,
    // They are as high as the footer lets them, which may be less than that.
    paddingTop: 0,
    paddingBottom: 0,
    ...(buttonSize.w !== undefined && { ...noPadding, width: buttonSize.w }),
    ...(buttonSize.h !== undefined && { height: buttonSize.h }),
  };
  return (
    <PreviewBox look={look} style={columnCss}>
      {(title || hasCloseButton) && (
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
      <div style={restCss}>
        <div style={innerCss(look, 'lv_msgbox@content')}>
          <div style={messageTextCss(look, 'text')}>
            <TextBlock>{text}</TextBlock>
          </div>
        </div>
      </div>
      {buttons.length > 0 && <Footer look={look} buttons={buttons} css={button} />}
    </PreviewBox>
  );
}

interface FooterProps {
  readonly look: WidgetLook;
  readonly buttons: readonly string[];
  readonly css: CSSProperties;
}

/** Buttons that are wider than the message box overlap, where the page would cut the last ones. */
function Footer({ look, buttons, css }: FooterProps) {
  const { ref, measured: space = 0 } = useMeasured(spaceBetween);
  const spacing = space < 0 ? { marginLeft: Math.trunc(space) } : {};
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
          <TextBlock isUnbroken>{label}</TextBlock>
        </div>
      ))}
    </div>
  );
}

/** In px, before and after each child of a row; less than 0 when they need more than there is. */
function spaceBetween(row: HTMLElement): number {
  const { paddingLeft, paddingRight, columnGap } = getComputedStyle(row);
  const children = [...row.children] as HTMLElement[];
  const gaps = (parseFloat(columnGap) || 0) * (children.length - 1);
  const needed = children.reduce((sum, child) => sum + child.offsetWidth, gaps);
  const given = row.clientWidth - parseFloat(paddingLeft) - parseFloat(paddingRight);
  return (given - needed) / (children.length + 1);
}

const columnCss: CSSProperties = { display: 'flex', flexDirection: 'column', overflow: 'hidden' };

/** The middle of a title is seen when it is too long. */
const titleCss: CSSProperties = { flex: 1, minWidth: 0 };

/** The padding takes no room from the footer. */
const restCss: CSSProperties = { flex: '1 0 0', minHeight: 0, overflow: 'hidden' };

const centred: CSSProperties = {
  boxSizing: 'border-box',
  display: 'grid',
  placeContent: 'center',
  flex: 'none',
  height: '100%',
  whiteSpace: 'nowrap',
};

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

function closeCss(look: WidgetLook): CSSProperties {
  return { ...innerCss(look, 'lv_btn'), ...noPadding, ...centred, width: barHeight(look) };
}

function barHeight(look: WidgetLook): number {
  return innerLook(look, 'lv_msgbox@header', look.widget).number('height');
}
