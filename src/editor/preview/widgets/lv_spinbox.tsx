import type { CSSProperties } from 'react';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { PartBox } from '../part-box.tsx';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import '../text-line.css';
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
  const buttons = [
    { symbol: '\uF068', x: 0 },
    { symbol: '\uF067', x: w - buttonWidth },
  ];
  return (
    <PreviewBox
      look={look}
      style={hasButtons ? { paddingLeft: buttonWidth, paddingRight: buttonWidth } : {}}
    >
      <div style={(look.traits.showsTextEnd ? endCss : startCss)(hasButtons ? buttonWidth : 0)}>
        <div className="text-line" style={{ marginRight: 'auto' }}>
          {text.slice(0, -1)}
          <span style={look.partCss('cursor')}>{text.slice(-1)}</span>
        </div>
      </div>
      {hasButtons &&
        buttons.map(({ symbol, x }) => (
          <PartBox key={x} look={look} part="button" box={{ x, y: 0, w: buttonWidth, h }}>
            <span style={{ display: 'grid', placeContent: 'center', height: '100%' }}>
              {symbol}
            </span>
          </PartBox>
        ))}
    </PreviewBox>
  );
}

/** A number that doesn't fit goes on below the right button. */
const startCss = (buttonWidth: number): CSSProperties => ({
  overflow: 'hidden',
  marginRight: -buttonWidth,
});

/** Or below the left one, so that its end is seen. */
const endCss = (buttonWidth: number): CSSProperties => ({
  overflow: 'hidden',
  // LVGL scrolls the number by a pixel.
  marginTop: -1,
  marginLeft: -buttonWidth,
  paddingLeft: buttonWidth,
  display: 'flex',
  flexDirection: 'row-reverse',
});
