import type { CSSProperties } from 'react';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { themeFontName } from '../fonts/part-fonts.ts';
import { contentBox } from '../padded-boxes.ts';
import { PartBox } from '../part-box.tsx';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps, WidgetLook } from '../widget-look.ts';
import '../text-line.css';
import { SymbolText } from './symbol-text.tsx';
import { spinboxText } from './spinbox-text.ts';

export function SpinboxPreview({ widget, look }: PreviewProps) {
  const { w, h } = widget;
  const buttonWidth = Math.max(1, Math.floor(w / 3));
  const { show_buttons: hasButtons, ...props } = propsOf(widget, 'lv_spinbox');
  const text = spinboxText({
    ...props,
    digitCount: props.digit_count,
    separatorPosition: props.separator_position,
  });
  // The buttons take their room from a number that was scrolled to its end before.
  const showsEnd = look.traits.showsTextEnd || !hasButtons;
  const rowCss = (showsEnd ? endCss : startCss)(hasButtons ? buttonWidth : 0);
  const buttons = [
    { symbol: '\uF068', x: 0 },
    { symbol: '\uF067', x: w - buttonWidth },
  ];
  return (
    <PreviewBox
      look={look}
      style={hasButtons ? { paddingLeft: buttonWidth, paddingRight: buttonWidth } : {}}
    >
      <div style={{ ...rowCss, marginTop: -scrolledHeight(look) }}>
        <div className="text-line" style={{ marginRight: 'auto' }}>
          {text.slice(0, -1)}
          <span style={look.partCss('cursor')}>{text.slice(-1)}</span>
        </div>
      </div>
      {hasButtons &&
        buttons.map(({ symbol, x }) => (
          <PartBox key={x} look={look} part="button" box={{ x, y: 0, w: buttonWidth, h }}>
            <div style={{ ...look.fontCss(themeFontName), ...symbolCss }}>
              <SymbolText>{symbol}</SymbolText>
            </div>
          </PartBox>
        ))}
    </PreviewBox>
  );
}

const symbolCss: CSSProperties = { display: 'grid', placeContent: 'center', height: '100%' };

/** A number that is higher than its room is scrolled to its lower edge. */
function scrolledHeight(look: WidgetLook): number {
  return Math.max(0, look.font().lineHeight - contentBox(look).h);
}

/** A number that doesn't fit goes on below the right button. */
const startCss = (buttonWidth: number): CSSProperties => ({
  overflow: 'hidden',
  marginRight: -buttonWidth,
});

/** Or below the left one, so that its end is seen. */
const endCss = (buttonWidth: number): CSSProperties => ({
  overflow: 'hidden',
  marginLeft: -buttonWidth,
  paddingLeft: buttonWidth,
  display: 'flex',
  flexDirection: 'row-reverse',
});
