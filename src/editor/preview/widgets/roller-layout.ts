import type { Box } from '../../../model/geometry/box.ts';

export interface RollerSize {
  readonly visibleCount: number;
  readonly border: number;
  readonly lineSpace: number;
  readonly lineHeight: number;
}

export interface RollerSpec extends Omit<RollerSize, 'border'> {
  readonly options: readonly string[];
  readonly selected: number;
  readonly isInfinite: boolean;
  readonly height: number;
  /** What border and padding leave. */
  readonly content: Pick<Box, 'y' | 'h'>;
  /** The selected option may have a font of its own. */
  readonly selectedLineHeight: number;
}

/** Vertical places, from the roller's upper edge. */
export interface RollerLayout {
  /** What may be seen, and one row more on either side. */
  readonly rows: readonly { readonly text: string; readonly top: number }[];
  readonly selectedText: string;
  /** The band behind the selected option. */
  readonly band: { readonly top: number; readonly height: number; readonly textTop: number };
}

/** A roller is as high as its visible rows, whatever height it was given. */
export function rollerHeight({ visibleCount, border, lineSpace, lineHeight }: RollerSize): number {
  return (lineHeight + lineSpace) * shownCount(visibleCount) + 2 * border;
}

/** LVGL keeps the count in a byte. */
function shownCount(visibleCount: number): number {
  return Math.max(1, Math.min(255, visibleCount));
}

export function layoutRoller(spec: RollerSpec): RollerLayout {
  const { options, isInfinite, height, content, lineSpace, lineHeight, selectedLineHeight } = spec;
  const pitch = lineHeight + lineSpace;
  const middle = Math.trunc(height / 2);
  const textMiddle = content.y + Math.trunc(content.h / 2);
  const selected = selectedOption(spec);
  const reach = Math.ceil(shownCount(spec.visibleCount) / 2) + 1;
  const offsets = Array.from({ length: 2 * reach + 1 }, (_, index) => index - reach);
  const bandPitch = Math.trunc((selectedLineHeight + lineHeight) / 2) + lineSpace;
  return {
    rows: offsets.flatMap((offset) => {
      const index = selected + offset;
      const text = options[isInfinite ? cyclic(index, options.length) : index];
      const top = textMiddle + offset * pitch - Math.trunc(lineHeight / 2);
      return text === undefined ? [] : [{ text, top }];
    }),
    selectedText: options[selected] ?? '',
    band: {
      top: middle - Math.trunc(bandPitch / 2),
      height: bandPitch + 1,
      textTop: Math.trunc((bandPitch - selectedLineHeight) / 2) + textMiddle - middle,
    },
  };
}

/** LVGL takes the last option for one that isn't there, unless the roller has no end. */
function selectedOption({ options, selected, isInfinite }: RollerSpec): number {
  const count = options.length;
  if (isInfinite) return cyclic(selected, count);
  return selected >= 0 && selected < count ? selected : count - 1;
}

function cyclic(index: number, count: number): number {
  return ((index % count) + count) % count;
}
