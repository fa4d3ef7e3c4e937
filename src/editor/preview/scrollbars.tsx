import type { Insets } from '../../model/lvgl/theme-layout.ts';
import { PartBox } from './part-box.tsx';
import { scrollbarBoxes } from './scrollbar-layout.ts';
import type { WidgetLook } from './widget-look.ts';

interface ScrollbarsProps {
  readonly look: WidgetLook;
  /** How far the content reaches beyond the widget. */
  readonly hidden: Insets;
}

/** LVGL shows them as long as there is something to scroll to. */
export function Scrollbars({ look, hidden }: ScrollbarsProps) {
  const style = {
    width: look.number('width', 'scrollbar'),
    pads: look.pads('scrollbar'),
    shortest: look.sizes.dpx(10),
  };
  return scrollbarBoxes(look.widget, hidden, style).map((box, index) => (
    <PartBox key={index} look={look} part="scrollbar" box={box} />
  ));
}
