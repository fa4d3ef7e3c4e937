import { displayToPixel, pixelToDisplay } from './view-axis.ts';

export interface RulerTick {
  /** The display coordinate. */
  readonly logical: number;
  /** Where it stands on the ruler, in screen pixels. */
  readonly pixel: number;
  /** Longer, and labelled. */
  readonly major: boolean;
}

const minorsPerMajor = 5;

/** Display pixels between two ticks. */
function rulerTickSpacing(scale: number): { major: number; minor: number } {
  const major = scale < 0.5 ? 100 : scale <= 2 ? 50 : 20;
  return { major, minor: major / minorsPerMajor };
}

/** The ticks that a ruler of `containerSize` pixels shows; `offset` is its axis of the pan. */
export function rulerTicks(
  scale: number,
  offset: number,
  screenSize: number,
  containerSize: number,
): RulerTick[] {
  if (!(scale > 0 && containerSize > 0)) return [];
  const axis = { scale, offset, screenSize, containerSize };
  const { minor } = rulerTickSpacing(scale);
  const first = Math.floor(pixelToDisplay(axis, 0) / minor);
  const last = Math.ceil(pixelToDisplay(axis, containerSize) / minor);
  return Array.from({ length: last - first + 1 }, (_, index) => {
    const logical = (first + index) * minor;
    const major = (first + index) % minorsPerMajor === 0;
    return { logical, pixel: displayToPixel(axis, logical), major };
  });
}
