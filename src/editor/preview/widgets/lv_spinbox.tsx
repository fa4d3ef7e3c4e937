import { PartBox } from '../part-box.tsx';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { boolProp, numberProp } from '../widget-props.ts';
import '../text-line.css';
import { spinboxText } from './spinbox-text.ts';

export function SpinboxPreview({ widget, look }: PreviewProps) {
  const { w, h } = widget;
  const buttonWidth = Math.max(1, Math.floor(w / 3));
  const hasButtons = boolProp(widget, 'show_buttons', true);
  const text = spinboxText({
    min: numberProp(widget, 'min', -Infinity),
    max: numberProp(widget, 'max', Infinity),
    value: numberProp(widget, 'value', 0),
    digitCount: numberProp(widget, 'digit_count', 4),
    separatorPosition: numberProp(widget, 'separator_position', 2),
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
      <div
        className="text-line"
        style={{ overflow: 'hidden', marginRight: hasButtons ? -buttonWidth : 0 }}
      >
        {text.slice(0, -1)}
        <span style={look.partCss('cursor')}>{text.slice(-1)}</span>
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
