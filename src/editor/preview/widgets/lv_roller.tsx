/*
 * Draws a roller whose height follows from its visible row count rather than from the widget. The
 * layout places the rows within that height, and the band of the selected part is painted over
 * them. The band repeats the selected text in its own font and alignment, so the rows beneath and
 * the band must share one layout.
 */
import type { CSSProperties } from 'react';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { contentBox } from '../padded-boxes.ts';
import { PartBox } from '../part-box.tsx';
import { PreviewBox } from '../preview-box.tsx';
import { styleValueForState } from '../styles/style-values.ts';
import { justifyText } from '../text-css.ts';
import { type PreviewProps, WidgetLook } from '../widget-look.ts';
import { optionTexts } from './option-texts.ts';
import { layoutRoller, rollerHeight } from './roller-layout.ts';
import { StraightCut } from './straight-cut.tsx';
import { TextBlock } from './text-block.tsx';

export function RollerPreview({ widget, look }: PreviewProps) {
  const { lineHeight } = look.font();
  const { lineHeight: selectedLineHeight } = look.font('selected');
  const props = propsOf(widget, 'lv_roller');
  const height = rollerHeight({
    // What a state changes comes too late for it.
    border: look.number('border_width', 'main', 'default'),
    lineSpace: look.number('text_line_space', 'main', 'default'),
    lineHeight: look.font('main', 'default').lineHeight,
    visibleCount: props.visible_row_count,
  });
  // A second look carries the computed height, so that the content box, the outer box and the cut
  // all agree with it. Fonts and style values still come from the first look.
  const roller = new WidgetLook({ ...widget, h: height }, look.context);
  const content = contentBox(roller);
  const { rows, selectedText, band } = layoutRoller({
    height,
    content,
    options: optionTexts(look, 'rollerOptions', props.options),
    selected: props.selected,
    isInfinite: props.mode === 'INFINITE',
    visibleCount: props.visible_row_count,
    lineSpace: look.number('text_line_space'),
    lineHeight,
    selectedLineHeight,
  });
  const { x, w } = content;
  const align = look.value('text_align');
  const { changes, state } = look.context;
  // The selected part may set its own alignment for the current state; if it does not, it follows
  // the main part.
  const selectedAlign = styleValueForState(changes, 'text_align', 'selected', state) ?? align;
  // The band spans the whole widget, not just the content. Its text therefore gets the content's x
  // as a margin and the content's width, which lines it up with the rows.
  const bandBox = { x: 0, y: band.top, w: widget.w, h: band.height };
  return (
    <PreviewBox look={roller}>
      <StraightCut look={roller}>
        {rows.map(({ text, top }) => (
          <div
            key={top}
            style={{
              ...look.placed({ x, y: top, w, h: lineHeight }),
              ...alignedCss(align),
              lineHeight: `${lineHeight}px`,
            }}
          >
            <TextBlock isUnbroken>{text}</TextBlock>
          </div>
        ))}
        <PartBox look={look} part="selected" box={bandBox}>
          <div
            style={{
              ...alignedCss(selectedAlign),
              marginTop: band.textTop,
              marginLeft: x,
              width: w,
              lineHeight: `${selectedLineHeight}px`,
            }}
          >
            <TextBlock isUnbroken>{selectedText}</TextBlock>
          </div>
        </PartBox>
      </StraightCut>
    </PreviewBox>
  );
}

/**
 * Flex moves the text block as a whole within its row, so the style's alignment is translated into
 * a justification.
 */
function alignedCss(align: unknown): CSSProperties {
  return { display: 'flex', justifyContent: justifyText(align) };
}
