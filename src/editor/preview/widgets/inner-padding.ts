import type { CSSProperties } from 'react';
import { isBorderSide } from '../styles/side-css.ts';
import type { WidgetLook } from '../widget-look.ts';

/** The padding of a part with text in it. In LVGL a border takes its room on undrawn sides too. */
export function innerPadding(look: WidgetLook, part: string, state?: string): CSSProperties {
  const { left, right, top, bottom } = look.pads(part, state);
  const border = look.number('border_width', part, state);
  const side = look.value('border_side', part, state);
  const undrawn = (name: string) => (isBorderSide(side, name) ? 0 : border);
  return {
    paddingLeft: left + undrawn('LEFT'),
    paddingRight: right + undrawn('RIGHT'),
    paddingTop: top + undrawn('TOP'),
    paddingBottom: bottom + undrawn('BOTTOM'),
  };
}
