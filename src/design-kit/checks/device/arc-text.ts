import type { Point, Size } from '../../../model/geometry/box.ts';
import { polarPoint } from '../../../model/geometry/polar-point.ts';
import { arcLabelLetters, type PlacedLetter } from '../../../model/texts/arc-label-layout.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { lineReach, reachOf } from '../../text/letter-heights.ts';
import { letterWidths } from '../../text/letter-widths.ts';
import { mainNumber } from './main-style.ts';
import { ownFont } from './part-measures.ts';
import type { TextContext } from './text-context.ts';

/** Where an arc label has its letters, from its middle. */
export function lettersOnArc(label: WidgetNode, context: TextContext): readonly PlacedLetter[] {
  const font = ownFont(label, context);
  const { above, below } = lineReach('', font);
  const widthOf = letterWidths(font.fontFile, font.size);
  return arcLabelLetters(
    label,
    { x: 0, y: 0, w: 0, h: 0 },
    {
      letterSpace: mainNumber(label, 'text_letter_space'),
      lineHeight: above + below,
      baseLine: below,
      widthOf: (letter) => widthOf(letter, ''),
    },
  );
}

/** The least size at which no letter stands outside of the label, where LVGL cuts it off. */
export function arcTextSize(label: WidgetNode, context: TextContext): Size | undefined {
  const { size, fontFile } = ownFont(label, context);
  const widthOf = letterWidths(fontFile, size);
  const corners = lettersOnArc(label, context).flatMap((letter) => {
    const { above, below } = reachOf(letter.char, fontFile, size);
    // Letters keep a little distance to each other.
    const half = widthOf(letter.char, '') / 2 - 1;
    return [above, -below].flatMap((up) =>
      [-half, half].map((along) => pointOf(letter, along, up)),
    );
  });
  if (corners.length === 0) return undefined;
  return {
    w: 2 * Math.max(...corners.map(({ x }) => Math.abs(x))) - 2,
    h: 2 * Math.max(...corners.map(({ y }) => Math.abs(y))) - 2,
  };
}

/** A letter is turned about the middle of its foot. */
function pointOf({ x, y, rotation }: PlacedLetter, along: number, up: number): Point {
  const foot = polarPoint(x, y, along, rotation);
  return polarPoint(foot.x, foot.y, up, rotation - 90);
}
