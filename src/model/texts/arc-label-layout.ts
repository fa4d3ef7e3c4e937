/*
 * Turns the text of an arc label into letters with a point and a rotation each. arcLabelLetters
 * rounds the widget's properties and hands them to layoutArcLabel, which settles the radius first,
 * because all lengths and angles depend on it. It then picks the letters that fit and walks them
 * along the arc. Positions are whole pixels along the circle, from the middle of one letter to
 * that of the next, and become degrees only for drawing.
 */
import type { Box, Point } from '../geometry/box.ts';
import { polarPoint } from '../geometry/polar-point.ts';
import { propsOf } from '../widgets/props-of.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { type ArcLetter, lettersOf, parseRecolorText, terminator } from './arc-label-letters.ts';
import { plainText } from './plain-text.ts';

/** How the letters of an arc label are measured. */
export interface ArcLabelFont {
  readonly letterSpace: number;
  readonly lineHeight: number;
  readonly baseLine: number;
  readonly widthOf: (char: string) => number;
}

export interface ArcLabelSpec extends ArcLabelFont {
  readonly text: string;
  readonly isRecolored: boolean;
  readonly radius: number;
  /** In degrees, clockwise from the right. */
  readonly angleStart: number;
  readonly angleSize: number;
  readonly isClockwise: boolean;
  readonly horizontalAlign: ArcAlign;
  readonly verticalAlign: ArcAlign;
  readonly overflow: ArcOverflow;
  /** The last letter may touch the first one. */
  readonly endOverlap: boolean;
  /**
   * In pixels along the arc. Counts for LEADING, and by half for CENTER; the other alignments
   * leave it out.
   */
  readonly offset: number;
  readonly centre: Point;
}

export type ArcAlign = 'DEFAULT' | 'LEADING' | 'CENTER' | 'TRAILING';
export type ArcOverflow = 'VISIBLE' | 'ELLIPSIS' | 'CLIP';

export interface PlacedLetter extends ArcLetter, Point {
  /** In degrees. */
  readonly rotation: number;
}

/** The letters that an arc label shows in its room. */
export function arcLabelLetters(
  widget: WidgetNode,
  room: Box,
  font: ArcLabelFont,
): readonly PlacedLetter[] {
  const props = propsOf(widget, 'lv_arclabel');
  return layoutArcLabel({
    ...font,
    text: plainText(props.text),
    isRecolored: props.recolor,
    radius: Math.max(0, Math.round(props.radius)),
    angleStart: Math.round(props.angle_start),
    angleSize: Math.round(props.angle_size),
    isClockwise: props.dir === 'CLOCKWISE',
    horizontalAlign: props.text_horizontal_align,
    verticalAlign: props.text_vertical_align,
    overflow: props.overflow,
    endOverlap: props.end_overlap,
    offset: Math.round(props.offset),
    centre: {
      x: room.x + Math.trunc(room.w / 2) + Math.round(props.center_offset_x),
      y: room.y + Math.trunc(room.h / 2) + Math.round(props.center_offset_y),
    },
  });
}

/** Where LVGL draws the letters. It counts in whole pixels and whole degrees. */
export function layoutArcLabel(spec: ArcLabelSpec): readonly PlacedLetter[] {
  const { text, overflow, angleStart, isClockwise, centre } = spec;
  const radius = arcRadius(spec);
  // Tested after the alignment has shifted the radius, which can bring a small one to zero or
  // below; toDegrees divides by it.
  if (radius <= 0 || text === '') return [];

  // The terminator adds a last step to the measured length: "abc" with letters 10 wide and a line
  // height of 16 takes 30 pixels, not 20.
  const letters = spec.isRecolored ? parseRecolorText(text) : [...lettersOf(text), terminator];
  const { shown, angle } = fitArcLabelLetters(letters, spec, radius);
  const fullLength = toLength(spec.angleSize, radius);
  let position = toLength(startAngle(spec, angle, radius), radius);
  const placed: PlacedLetter[] = [];
  for (const [index, letter] of shown.entries()) {
    // The position is still that of the letter before, so a letter may stand past the end if the
    // one before it did not. On an arc of 52 pixels, dots at 47, 51 and 55 are all drawn.
    if (overflow !== 'VISIBLE' && position > fullLength) break;
    position += stepTo(shown, index, spec);
    // Against the clock the text begins at the far end of the arc and runs back.
    const along = toDegrees(isClockwise ? position : fullLength - position, radius);
    const { x, y } = polarPoint(0, 0, radius, angleStart + along);
    // Truncated before the centre is added, so rounding goes towards the middle of the circle
    // wherever that lies.
    placed.push({
      ...letter,
      x: centre.x + Math.trunc(x),
      y: centre.y + Math.trunc(y),
      rotation: angleStart + along + (isClockwise ? 90 : -90),
    });
  }
  return placed;
}

/** The circle that the letters stand on. */
function arcRadius({ radius, isClockwise, verticalAlign, lineHeight, baseLine }: ArcLabelSpec) {
  const shifts: Readonly<Record<ArcAlign, number>> = {
    DEFAULT: 0,
    LEADING: lineHeight - baseLine,
    CENTER: Math.trunc(lineHeight / 2) - baseLine,
    TRAILING: -baseLine,
  };
  // The sign turns with the direction, as the heads of the letters then point to the middle. With
  // a line height of 16, a base line of 3 and a radius of 100, LEADING gives 87 clockwise and 113
  // the other way.
  return isClockwise ? radius - shifts[verticalAlign] : radius + shifts[verticalAlign];
}

/**
 * In degrees from the start of the arc. Negative where a visible text is longer than its arc: 57
 * degrees on 30 start at -27 for TRAILING.
 */
function startAngle(
  { horizontalAlign, angleSize, offset }: ArcLabelSpec,
  textAngle: number,
  radius: number,
): number {
  const offsetAngle = toDegrees(offset, radius);
  const starts: Readonly<Record<ArcAlign, number>> = {
    DEFAULT: 0,
    LEADING: offsetAngle,
    CENTER: Math.trunc((angleSize + offsetAngle - textAngle) / 2),
    TRAILING: angleSize - textAngle,
  };
  return starts[horizontalAlign];
}

/** The letters that have room on the arc, and the angle that they take up. */
function fitArcLabelLetters(letters: readonly ArcLetter[], spec: ArcLabelSpec, radius: number) {
  const { overflow, letterSpace, widthOf } = spec;
  const dotsLength = overflow === 'ELLIPSIS' ? 3 * widthOf('.') + 2 * letterSpace : 0;
  const room = Math.max(0, toLength(spec.angleSize, radius) - dotsLength);
  // Unless the ends may overlap, half of the first and of the last letter and of the space between
  // them must stay free.
  const endGap = (count: number) =>
    spec.endOverlap || count === 0
      ? 0
      : Math.trunc(
          (widthAt(letters, 0, spec) + letterSpace + widthAt(letters, count - 1, spec)) / 2,
        );

  let length = 0;
  let fittingLength = 0;
  // With 52 pixels of room and letters 10 wide, the length reaches 60 at index 7, so six letters
  // stay. At least one stays, however small the room.
  for (const [count, letter] of letters.entries()) {
    if (overflow !== 'VISIBLE' && length + endGap(count) > room) {
      // LVGL takes back the letter with which the text became too long.
      const fitting = letters.slice(0, Math.max(1, count - 1));
      const shown = overflow === 'ELLIPSIS' ? [...fitting, dot, dot, dot] : fitting;
      return { shown, angle: toDegrees(fittingLength + dotsLength, radius) };
    }
    // One step behind the length, so at a cut it spans just the letters kept: 50 for those six.
    fittingLength = length;
    length += stepTo(letters, count, spec);
    // Compared by identity, so the shared object itself has to end the list.
    if (letter === terminator) break;
  }
  const shown = letters.filter((letter) => letter !== terminator);
  return { shown, angle: toDegrees(length, radius) };
}

const dot: ArcLetter = { char: '.' };

/** From the middle of the letter before to that of this one. */
function stepTo(letters: readonly ArcLetter[], index: number, spec: ArcLabelSpec): number {
  if (index === 0) return 0;
  const widths = widthAt(letters, index - 1, spec) + widthAt(letters, index, spec);
  return Math.trunc((widths + spec.letterSpace) / 2);
}

function widthAt(letters: readonly ArcLetter[], index: number, spec: ArcLabelSpec): number {
  const { char = '' } = letters[index] ?? {};
  // LVGL takes the end of the text for a character that the font lacks.
  return char === '' ? Math.trunc(spec.lineHeight / 2) + 2 : spec.widthOf(char);
}

/** LVGL's pi, in 256ths. */
const pi = 804;

/**
 * 30 degrees at a radius of 100 give 13400, then 52 pixels. Negative lengths round down, not
 * towards zero.
 */
function toLength(degrees: number, radius: number): number {
  return Math.floor(Math.trunc((degrees * radius * pi) / 180) / 256);
}

/**
 * Loses up to a degree on the way back: 52 pixels at 100 are 29 degrees.
 */
function toDegrees(length: number, radius: number): number {
  return Math.trunc(Math.trunc((length * 180 * 256) / pi) / radius);
}
