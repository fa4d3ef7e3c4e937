/*
 * Draws a checkbox as an indicator box with a tick, and a text beside it. The checked state is
 * worked out once and used for the paddings, the tick and its colour, so the indicator is
 * consistent. Both boxes are computed here from the line height of the label's font, and the text
 * is placed by the indicator.
 */
import type { CSSProperties } from 'react';
import { insetBox } from '../../../model/geometry/insets.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { checkedLook } from '../checked-look.ts';
import { themeFontName } from '../fonts/part-fonts.ts';
import { allInsets, drawnMargin } from '../padded-boxes.ts';
import { PartBox } from '../part-box.tsx';
import { PreviewBox } from '../preview-box.tsx';
import { previewPalette } from '../styles/preview-palette.ts';
import type { PreviewProps } from '../widget-look.ts';
import { StraightCut } from './straight-cut.tsx';
import { SymbolText } from './symbol-text.tsx';
import { TextBlock } from './text-block.tsx';

export function CheckboxPreview({ widget, look }: PreviewProps) {
  const { isChecked, state } = checkedLook(look);
  // There is room for borders that aren't drawn.
  const { left: x, top: y } = allInsets(look);
  const { lineHeight } = look.font();
  const { left, right, top, bottom } = look.pads('indicator', state);
  // The paddings lie around a square of one line: a line height of 20 and paddings of 3 make 26 by
  // 26.
  const box = { x, y, w: lineHeight + left + right, h: lineHeight + top + bottom };
  // For that box at 0, 0 and a column gap of 8, the text begins at 26 - 1 + 8 = 33, and at 3 from
  // above, so that its first line is level with the middle of the box. It reaches to the right and
  // lower edges of the widget, regardless of the paddings.
  const text = insetBox(
    { x: 0, y: 0, w: widget.w, h: widget.h },
    {
      left: x + box.w - 1 + look.number('pad_column'),
      top: y + Math.trunc((box.h - lineHeight) / 2),
      right: 0,
      bottom: 0,
    },
  );
  const color = look.color('text_color', 'indicator', state) ?? previewPalette.card;
  // LVGL has the tick as a background image, so that another one replaces it.
  const hasTick = isChecked && !look.backgroundImageCss('indicator', state);
  return (
    <PreviewBox look={look}>
      <StraightCut look={look} margin={drawnMargin(look, 'indicator', state)}>
        <PartBox look={look} part="indicator" state={state} box={box}>
          {hasTick && (
            <div style={{ ...look.fontCss(themeFontName), ...tickCss, color }}>
              <SymbolText>{'\uF00C'}</SymbolText>
            </div>
          )}
        </PartBox>
      </StraightCut>
      <div style={{ ...look.placed(text), overflow: 'clip' }}>
        <TextBlock isUnbroken>{propsOf(widget, 'lv_checkbox').text}</TextBlock>
      </div>
    </PreviewBox>
  );
}

const tickCss: CSSProperties = {
  display: 'grid',
  placeContent: 'center',
  height: '100%',
};
