/*
 * Checks which letters an arc has room for, where they stand and how colour commands are read.
 * With a radius of 100 and 30 degrees the arc is 52 pixels long, which the expected texts rest on.
 */
import { expect, test } from 'vitest';
import { type ArcLabelSpec, layoutArcLabel } from './arc-label-layout.ts';
import { parseRecolorText } from './arc-label-letters.ts';

const lettersOf = (fields: Partial<ArcLabelSpec>) =>
  layoutArcLabel({
    text: 'abcdefghij',
    isRecolored: false,
    radius: 100,
    angleStart: 180,
    angleSize: 30,
    isClockwise: true,
    horizontalAlign: 'DEFAULT',
    verticalAlign: 'DEFAULT',
    overflow: 'CLIP',
    endOverlap: true,
    offset: 0,
    centre: { x: 0, y: 0 },
    letterSpace: 0,
    lineHeight: 16,
    baseLine: 3,
    // Dots are narrower than letters: three take 12 pixels, which leaves 40 for the text and so
    // five letters.
    widthOf: (char) => (char === '.' ? 4 : 10),
    ...fields,
  });

test.each<[Partial<ArcLabelSpec>, string]>([
  [{ overflow: 'CLIP' }, 'abcdef'],
  [{ overflow: 'ELLIPSIS' }, 'abcde...'],
  [{ overflow: 'VISIBLE' }, 'abcdefghij'],
  [{ text: 'abc' }, 'abc'],
  [{ radius: 0 }, ''],
  [{ text: '' }, ''],
])('an arc label with %j shows "%s"', (fields, text) => {
  expect(
    lettersOf(fields)
      .map(({ char }) => char)
      .join(''),
  ).toBe(text);
});

test('letters stand on the circle, with their feet or their heads to its middle', () => {
  expect(lettersOf({ text: 'a', angleStart: 270 })).toMatchObject([
    { x: 0, y: -100, rotation: 360 },
  ]);
  // Counted back from the end of the arc, 52 pixels become 29 degrees, not 30, so the letter
  // stands at 89 and turns by -1.
  const below = { text: 'a', angleStart: 60, isClockwise: false };
  expect(lettersOf(below)).toMatchObject([{ x: 1, y: 99, rotation: -1 }]);
});

test.each([
  ['#ff0000 red# plain', 'red/#ff0000 plain'],
  ['see #12', 'see #12'],
  ['#nocolour red# plain', 'red plain'],
])('the colours in "%s"', (text, expected) => {
  // Writes a colour once, behind the last letter of its run.
  const pieces = parseRecolorText(text).map(({ char, color }, index, letters) => {
    const isLast = letters[index + 1]?.color !== color;
    return color && isLast ? `${char}/${color}` : char;
  });
  expect(pieces.join('')).toBe(expected);
});
