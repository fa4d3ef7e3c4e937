/*
 * Turns the value and angles of an arc into the spans of its track and fill and the place of its
 * knob. The angles are first made to run upwards, then the value is mapped onto them, and rotation
 * is added last, so results may pass 360.
 */
import { mapValueClamped } from '../../../model/geometry/map-value.ts';

/** What an arc shows. Angles are in degrees, clockwise from the right. */
export interface ArcValues {
  readonly mode: string;
  readonly min: number;
  readonly max: number;
  readonly value: number;
  readonly startAngle: number;
  readonly endAngle: number;
  readonly rotation: number;
}

export interface ArcSpan {
  readonly start: number;
  readonly end: number;
}

export interface ArcLayout {
  readonly track: ArcSpan;
  readonly indicator: ArcSpan;
  /** Where the knob stands. */
  readonly knob: number;
}

/** LVGL counts in whole degrees. */
export function layoutArc(values: ArcValues): ArcLayout {
  const { rotation } = values;
  const start = normalizeArcAngle(values.startAngle);
  const wantedEnd = normalizeArcAngle(values.endAngle);
  // An end of 45 after a start of 135 becomes 405, so values can be mapped along a rising span.
  const track = { start, end: wantedEnd < start ? wantedEnd + 360 : wantedEnd };
  const { from, to, knob } = indicatorAngles(track, values);
  return {
    track: { start: track.start + rotation, end: track.end + rotation },
    indicator: { start: from + rotation, end: to + rotation },
    knob: knob + rotation,
  };
}

function normalizeArcAngle(angle: number): number {
  // Takes off one turn at most: 400 becomes 40, while 360 and negative angles stay.
  return angle > 360 ? angle - 360 : angle;
}

function indicatorAngles({ start, end }: ArcSpan, { mode, min, max, value }: ArcValues) {
  if (mode === 'REVERSE') {
    // The swapped ends make the fill grow backwards from the end: the greatest value puts the knob
    // at the start.
    const angle = mapValueClamped(value, min, max, end, start);
    return { from: angle, to: end, knob: angle };
  }
  if (mode === 'SYMMETRICAL') {
    const middle = Math.trunc((start + end) / 2);
    const middleValue = Math.trunc((min + max) / 2);
    const knob =
      value < middleValue
        ? mapValueClamped(value, min, middleValue, start, middle)
        : mapValueClamped(value, middleValue, max, middle, end);
    // Below the middle value the knob comes before the middle, and a span must still run from the
    // lower angle to the higher.
    const [from, to] = [Math.min(knob, middle), Math.max(knob, middle)];
    return { from, to, knob: symmetricalKnob(from, to, middle) };
  }
  const knob = mapValueClamped(value, min, max, start, end);
  return { from: start, to: knob, knob };
}

/** LVGL finds the end with the knob by angles up to a full turn, and the wrong one beyond that. */
function symmetricalKnob(from: number, to: number, middle: number): number {
  const first = normalizeArcAngle(from);
  const last = normalizeArcAngle(to);
  // The middle isn't reduced: a start of 363 becomes 3, less than the middle of 363, so the knob
  // goes to the start of the fill.
  if (first < middle) return from;
  return (last < first ? last + 360 : last) > middle ? to : middle;
}
