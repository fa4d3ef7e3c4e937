import type { CSSProperties } from 'react';
import { PreviewBox } from '../preview-box.tsx';
import { noPadding } from '../styles/side-css.ts';
import type { WidgetLook } from '../widget-look.ts';
import { innerCss, innerLook } from './derived-looks.ts';
import { labelPartCss } from './label-part-css.ts';
import type { MessageBoxProps } from './message-box-content.ts';
import { TextBlock } from './text-block.tsx';

/** A header and a row of buttons, each only when something is in it; the text has the rest. */
export function MessageBox9(props: MessageBoxProps) {
  const { look, title, text, hasCloseButton, buttons, buttonSize } = props;
  const button: CSSProperties = {
    ...look.partCss('button'),
    ...look.fontCss('button'),
    ...centred,
    ...(buttonSize && { ...noPadding, width: buttonSize.w, height: buttonSize.h }),
  };
  return (
    <PreviewBox look={look} style={columnCss}>
      {(title || hasCloseButton) && (
        <div style={{ ...innerCss(look, 'lv_msgbox@header'), ...barCss(look) }}>
          <span style={{ ...labelPartCss(look, 'title'), ...titleCss }}>{title}</span>
          {hasCloseButton && <span style={closeCss(look)}>{'\uF00D'}</span>}
        </div>
      )}
      <div style={{ ...innerCss(look, 'lv_msgbox@content'), ...restCss }}>
        <div style={labelPartCss(look, 'text')}>
          <TextBlock>{text}</TextBlock>
        </div>
      </div>
      {buttons.length > 0 && (
        <div style={{ ...innerCss(look, 'lv_msgbox@footer'), ...barCss(look), ...spread }}>
          {buttons.map((label, index) => (
            <span key={index} style={button}>
              {label}
            </span>
          ))}
        </div>
      )}
    </PreviewBox>
  );
}

const columnCss: CSSProperties = { display: 'flex', flexDirection: 'column', overflow: 'hidden' };

const titleCss: CSSProperties = {
  flex: 1,
  minWidth: 0,
  overflow: 'hidden',
  textOverflow: 'ellipsis',
  whiteSpace: 'nowrap',
};

const restCss: CSSProperties = { flex: 1, minHeight: 0, overflow: 'hidden' };

const spread: CSSProperties = { justifyContent: 'space-evenly' };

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
  };
}

function closeCss(look: WidgetLook): CSSProperties {
  return { ...innerCss(look, 'lv_btn'), ...noPadding, ...centred, width: barHeight(look) };
}

function barHeight(look: WidgetLook): number {
  return innerLook(look, 'lv_msgbox@header', look.widget).number('height');
}
