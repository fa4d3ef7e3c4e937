import type { Insets } from '../../../model/geometry/insets.ts';

export interface DropdownListSpec {
  readonly optionCount: number;
  readonly selected: number;
  readonly lineHeight: number;
  readonly lineSpace: number;
  readonly border: number;
  readonly pads: Insets;
  readonly maxHeight: number;
}

export interface DropdownListLayout {
  readonly height: number;
  /** From one option to the next. */
  readonly pitch: number;
  /** The top of the first option's text, from the inner edge of the border. */
  readonly top: number;
  /** How much of the options the list hides, above and below. */
  readonly hidden: Insets;
}

/** An open list. It scrolls to the selected option as far as it can. */
export function layoutDropdownList(spec: DropdownListSpec): DropdownListLayout {
  const { optionCount, selected, lineHeight, lineSpace, border, pads, maxHeight } = spec;
  const pitch = lineHeight + lineSpace;
  const fitting = optionCount * pitch - lineSpace + pads.top + pads.bottom + 2 * border;
  const height = maxHeight > 0 ? Math.min(fitting, maxHeight) : fitting;
  const above = Math.min(selected * pitch, fitting - height);
  return {
    height,
    pitch,
    top: pads.top - above,
    hidden: { left: 0, right: 0, top: above, bottom: fitting - height - above },
  };
}
