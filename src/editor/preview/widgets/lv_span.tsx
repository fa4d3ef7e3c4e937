/*
 * Draws a text made of differently styled spans, with line breaks worked out here and not by the
 * browser. Each span is first drawn unbroken, so that its letters can be measured in its own font.
 * The measured texts are then broken into lines, cut to the widget's height in FIXED mode, and
 * drawn again. Every piece keeps the index of its item, through which its style, measures and
 * element are found.
 */
import type { CSSProperties } from 'react';
import { shownText } from '../../../model/texts/right-to-left.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { SpanItem } from '../../../model/widgets/widget-lists.ts';
import { spanFontName } from '../fonts/part-fonts.ts';
import { contentBox } from '../padded-boxes.ts';
import { PreviewBox } from '../preview-box.tsx';
import { wrappedText } from '../text-css.ts';
import type { PreviewProps, WidgetLook } from '../widget-look.ts';
import { fitLine } from './fit-line.ts';
import { letterMeasures } from './letter-measures.ts';
import { seeThroughText } from './see-through-text.ts';
import { spanLines, type SpanPiece } from './span-lines.ts';
import { useMeasured } from './use-measured.ts';
import '../text-line.css';

export function SpanPreview({ widget, look }: PreviewProps) {
  const { spanItems = [] } = widget;
  const { mode, align, text: olderText } = propsOf(widget, 'lv_span');
  // Without span items, the widget's older text stands in as one span without a style of its own.
  const items = spanItems.length > 0 ? spanItems : [{ text: olderText }];
  const texts = items.map(({ text = '' }) => shownText(text));
  const { ref, measured: lines } = useMeasured((element) => {
    const spans = texts.map((text, index) => {
      // Once lines are cut away, a span may have no element left. Its measures are then taken
      // without one.
      const piece = element.querySelector(`[data-span="${index}"]`) ?? undefined;
      return { text, measures: letterMeasures(element, piece) };
    });
    // In EXPAND mode the width sets no limit, as the box grows with its text.
    const width = mode === 'EXPAND' ? Infinity : element.clientWidth;
    const lines = spanLines(spans, width);
    return (mode === 'FIXED' ? fittingLines(look, items, lines) : lines).map((line) =>
      line.map(({ index, text }) => {
        const measures = spans[index]?.measures;
        return { index, text, letterSpacing: measures && fitLine(text, measures).letterSpacing };
      }),
    );
  });
  const lineCss = { whiteSpace: 'pre', marginBottom: look.number('text_line_space') };
  // Has the same shape as the measured lines, so that one piece of markup draws both.
  const unbroken = [texts.map((text, index) => ({ index, text, letterSpacing: undefined }))];
  return (
    <PreviewBox look={look} style={modeCss.get(mode)}>
      <div
        ref={ref}
        style={{
          ...contentCss,
          direction: look.directionOf(texts.join('')),
          textAlign: textAligns.get(align) ?? 'left',
        }}
      >
        {(lines ?? unbroken).map((line, lineIndex) => (
          <div key={lineIndex} style={lines && lineCss}>
            {line.map(({ index, text, letterSpacing }) => (
              <span
                key={index}
                className="text-piece"
                data-span={index}
                style={{ ...itemCss(look, items[index] ?? { text }), letterSpacing }}
              >
                {text}
              </span>
            ))}
          </div>
        ))}
      </div>
    </PreviewBox>
  );
}

type Lines = ReturnType<typeof spanLines>;

/** LVGL ends the text at the line behind which the next one has no room. */
function fittingLines(look: WidgetLook, items: readonly SpanItem[], lines: Lines): Lines {
  const lineSpace = look.number('text_line_space');
  const heightOf = ({ index }: SpanPiece) =>
    look.font(spanFontName(items[index] ?? {})).lineHeight + lineSpace;
  // Each line counts the space below it, which the last one does not need, hence one space more.
  // With a height of 50, lines of 20 and a space of 5, the room is 55: 30 are left after the first
  // line, enough for the 25 of the next, then 5, and the text ends after two lines.
  let room = contentBox(look).h + lineSpace;
  // The search uses up the room as it goes, so it must visit the lines in order. The first line is
  // shown even if it is too high, the next one is judged by the font of its first piece, and the
  // final line matches for want of a next.
  const last = lines.findIndex((line, index) => {
    const [next] = lines[index + 1] ?? [];
    room -= Math.max(...line.map(heightOf));
    return !next || heightOf(next) > room;
  });
  const shown = lines.slice(0, last + 1);
  return look.traits.unwrapsLastSpan ? withRest(shown, lines.slice(last + 1)) : shown;
}

/** The last span goes on in its line, as far as one sees it. */
function withRest(shown: Lines, hidden: Lines): Lines {
  // Only hidden pieces of the span that ends the last shown line are added to it; later spans stay
  // hidden. Whatever sticks out of the content is cut off.
  const end = shown.at(-1)?.at(-1);
  const rest = hidden.flat().filter(({ index }) => index === end?.index);
  return [...shown.slice(0, -1), [...(shown.at(-1) ?? []), ...rest]];
}

/** What follows its text in size. Any other mode keeps the size of the widget. */
const modeCss: ReadonlyMap<string, CSSProperties> = new Map([
  ['EXPAND', { width: 'max-content', height: 'auto' }],
  ['BREAK', { height: 'auto' }],
]);

/** A line is as high as the highest font in it. */
const contentCss: CSSProperties = {
  ...wrappedText,
  height: '100%',
  overflow: 'hidden',
  lineHeight: 0,
};

/**
 * Any other alignment falls back to left.
 */
const textAligns: ReadonlyMap<string, CSSProperties['textAlign']> = new Map([
  ['CENTER', 'center'],
  ['RIGHT', 'right'],
]);

/**
 * The zero line height follows the font's CSS, so it wins over any that this brings. A span
 * without a colour takes the widget's, and one that is both underlined and struck through gets
 * "underline line-through".
 */
function itemCss(look: WidgetLook, item: SpanItem): CSSProperties {
  const { color, opa, underline, strikethrough } = item;
  return {
    ...look.fontCss(spanFontName(item)),
    lineHeight: 0,
    ...seeThroughText(color ?? look.value('text_color'), opa, look.traits),
    textDecorationLine:
      [underline && 'underline', strikethrough && 'line-through'].filter(Boolean).join(' ') ||
      undefined,
    textDecorationThickness: 1,
    textDecorationSkipInk: 'none',
  };
}
