import type { CSSProperties } from 'react';
import { outsetBox } from '../../../model/geometry/insets.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { themeFontName } from '../fonts/part-fonts.ts';
import { contentBox, cursorInsets } from '../padded-boxes.ts';
import { PartBox } from '../part-box.tsx';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps, WidgetLook } from '../widget-look.ts';
import { styledLook, styleOf } from './derived-looks.ts';
import { fitLine, type LetterMeasures } from './fit-line.ts';
import { letterMeasures } from './letter-measures.ts';
import { spinboxCursor, spinboxText } from './spinbox-text.ts';
import { StraightCut } from './straight-cut.tsx';
import { SymbolText } from './symbol-text.tsx';
import { useMeasured } from './use-measured.ts';
import '../text-line.css';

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
  const pads = { pad_left: buttonWidth, pad_right: buttonWidth };
  return (
    <PreviewBox look={look}>
      <StraightCut look={look}>
        <SpinboxNumber
          look={hasButtons ? styledLook(look, styleOf('main', pads)) : look}
          text={text}
          cursor={spinboxCursor(text, props.step)}
          // The buttons take their room from a number that was scrolled before.
          isScrolled={look.traits.showsTextEnd || !hasButtons}
        />
      </StraightCut>
      {hasButtons &&
        buttons.map(({ symbol, x }) => (
          <PartBox key={x} look={look} part="button" box={{ x, y: 0, w: buttonWidth, h }}>
            {/* LVGL has it as a background image, so that another one replaces it. */}
            {!look.backgroundImageCss('button') && (
              <div style={{ ...look.fontCss(themeFontName), ...symbolCss }}>
                <SymbolText>{symbol}</SymbolText>
              </div>
            )}
          </PartBox>
        ))}
    </PreviewBox>
  );
}

/** The buttons lie beside the spin box, whose text style isn't theirs. */
const symbolCss = {
  display: 'grid',
  placeContent: 'center',
  height: '100%',
  letterSpacing: 0,
  '--letter-opacity': 1,
} as CSSProperties;

interface SpinboxNumberProps {
  readonly look: WidgetLook;
  readonly text: string;
  /** Which letter the cursor stands on. */
  readonly cursor: number;
  /** So far that one sees the cursor. */
  readonly isScrolled: boolean;
}

/** The number, which may reach below the buttons. */
function SpinboxNumber({ look, text, cursor, isScrolled }: SpinboxNumberProps) {
  const { ref, measured } = useMeasured((element) => {
    const measures = letterMeasures(element);
    const scrolledBy = letterMeasures(element, element.lastElementChild ?? element);
    const widthOf = (some: string, by = measures) => fitLine(some, by).width;
    const beforeCursor = (by: LetterMeasures) =>
      widthOf(text.slice(0, cursor), by) + (cursor > 0 ? by.letterSpace : 0);
    return {
      ...fitLine(text, measures),
      cursorX: beforeCursor(measures),
      cursorWidth: widthOf(text.slice(cursor, cursor + 1)),
      scrolledWidth: widthOf(text, scrolledBy),
      scrolledTo: beforeCursor(scrolledBy),
    };
  });
  const { width = 0, letterSpacing, cursorX = 0, cursorWidth = 0 } = measured ?? {};
  const { scrolledWidth = 0, scrolledTo = 0 } = measured ?? {};
  const { lineHeight } = look.font();
  // LVGL has scrolled before it learns of the user's font and letter space.
  const { lineHeight: scrolledHeight } = look.font(themeFontName);
  const content = contentBox(look);
  const scrolled = isScrolled
    ? Math.max(0, Math.min(scrolledWidth, scrolledTo + scrolledHeight) - content.w)
    : 0;
  const free = Math.max(0, content.w - width) * (freeShares.get(look.value('text_align')) ?? 0);
  const x = content.x - scrolled + Math.trunc(free);
  // Nor does it know of his border and padding. Only LVGL 9 scrolls on when they leave less room.
  const themed = contentBox(look.with({ changes: [] }));
  const scrolledIn = look.traits.showsTextEnd ? Math.min(content.h, themed.h) : themed.h;
  const y = content.y - Math.max(0, scrolledHeight - scrolledIn);
  const cursorBox = { x: x + cursorX, y, w: cursorWidth, h: lineHeight };
  return (
    <>
      <PartBox look={look} part="cursor" box={outsetBox(cursorBox, cursorInsets(look))} />
      <div ref={ref} style={look.placed({ x, y, w: width, h: lineHeight })}>
        <div className="text-line" style={{ letterSpacing }}>
          {text.slice(0, cursor)}
          <span style={{ color: look.partCss('cursor').color }}>{text[cursor]}</span>
          {text.slice(cursor + 1)}
        </div>
        <span hidden style={{ ...look.fontCss(themeFontName), letterSpacing: 0 }} />
      </div>
    </>
  );
}

/** How much of the room that a number leaves free lies before it. */
const freeShares: ReadonlyMap<unknown, number> = new Map([
  ['CENTER', 0.5],
  ['RIGHT', 1],
]);
