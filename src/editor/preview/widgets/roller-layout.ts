import type { Insets } from '../../../model/lvgl/theme-layout.ts';

export interface RollerSpec {
  readonly options: readonly string[];
  readonly selected: number;
  readonly isInfinite: boolean;
  readonly visibleCount: number;
  readonly border: number;
  readonly pads: Pick<Insets, 'top' | 'bottom'>;
  readonly lineSpace: number;
  readonly lineHeight: number;
  /** The selected option may have a font of its own. */
  readonly selectedLineHeight: number;
}

/** Vertical places, from the roller's upper edge. */
export interface RollerLayout {
  readonly height: number;
  /** What may be seen, and one row more on either side. */
  readonly rows: readonly { readonly text: string; readonly top: number }[];
  readonly selectedText: string;
  /** The band behind the selected option. */
  readonly band: { readonly top: number; readonly height: number; readonly textTop: number };
}

/** A roller is as high as its visible rows, whatever height it was given. */
export function layoutRoller(spec: RollerSpec): RollerLayout {
  const { options, isInfinite, border, pads, lineSpace, lineHeight, selectedLineHeight } = spec;
  // LVGL keeps the count in a byte.
  const visibleCount = Math.max(1, Math.min(255, spec.visibleCount));
  const pitch = lineHeight + lineSpace;
  const height = pitch * visibleCount + 2 * border;
  const middle = Math.trunc(height / 2);
  const contentHeight = height - 2 * border - pads.top - pads.bottom;
  const textMiddle = border + pads.top + Math.trunc(contentHeight / 2);
  const selected = selectedOption(spec);
  const reach = Math.ceil(visibleCount / 2) + 1;
  const offsets = Array.from({ length: 2 * reach + 1 }, (_, index) => index - reach);
  const bandPitch = Math.trunc((selectedLineHeight + lineHeight) / 2) + lineSpace;
  return {
    height,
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
