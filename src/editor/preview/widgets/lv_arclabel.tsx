/*
 * Sets the letters of a text along an arc, each as an SVG text of its own with a place and a
 * rotation. The widths the layout needs are those of the browser's glyphs: a hidden text holds
 * every distinct character once, `useMeasured` hands it to `glyphWidths`, and the letters are laid
 * out with the result. That text has no letter spacing, because the layout gets the spacing
 * separately.
 */
import { scaleFontMetrics } from '../../../model/lvgl/theme-styles.ts';
import { arcLabelLetters } from '../../../model/texts/arc-label-layout.ts';
import { plainText } from '../../../model/texts/plain-text.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { contentBox } from '../padded-boxes.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { StraightCut } from './straight-cut.tsx';
import { SvgLayer } from './svg-layer.tsx';
import { useMeasured } from './use-measured.ts';

export function ArcLabelPreview({ widget, look }: PreviewProps) {
  const text = plainText(propsOf(widget, 'lv_arclabel').text);
  // The added full stop keeps the hidden text from being empty, so that zero characters in
  // `glyphWidths` mean that nothing is laid out.
  const chars = [...new Set(`${text}.`)].join('');
  const font = look.font();
  const { ref, measured: widths } = useMeasured((drawn: SVGTextElement) =>
    glyphWidths(drawn, chars),
  );
  const letters = arcLabelLetters(widget, contentBox(look), {
    letterSpace: look.number('text_letter_space'),
    lineHeight: font.lineHeight,
    baseLine: font.baseLine,
    // Until a character is measured, the average advance of the font stands in for its width.
    widthOf: (char) =>
      widths?.[char] ?? Math.round(scaleFontMetrics(font.size, look.context.versionId).avgAdvance),
  });
  return (
    <PreviewBox look={look}>
      <StraightCut look={look}>
        <SvgLayer look={look}>
          <g fill="currentColor" style={{ letterSpacing: 0, whiteSpace: 'pre' }}>
            <text ref={ref} visibility="hidden">
              {chars}
            </text>
            {letters.map(({ char, color, x, y, rotation }, index) => (
              <text
                key={index}
                transform={`translate(${x} ${y}) rotate(${rotation})`}
                textAnchor="middle"
                fill={color}
              >
                {char}
              </text>
            ))}
          </g>
        </SvgLayer>
      </StraightCut>
    </PreviewBox>
  );
}

function glyphWidths(text: SVGTextElement, chars: string): Readonly<Record<string, number>> {
  // On a tab that is not shown, it isn't drawn.
  if (text.getNumberOfChars() === 0) return {};
  let index = 0;
  return Object.fromEntries(
    [...chars].map((char) => {
      // SVG counts UTF-16 units, and a character outside the basic plane has two, so index and
      // length go by `char.length`.
      const width = Math.round(text.getSubStringLength(index, char.length));
      index += char.length;
      return [char, width];
    }),
  );
}
