import type { Point } from '../../model/geometry/box.ts';
import type { Insets } from '../../model/geometry/insets.ts';
import type { StyleChange } from '../../model/styles/style-change.ts';
import { PartBox } from './part-box.tsx';
import { scrollbarBoxes } from './scrollbar-layout.ts';
import type { WidgetLook } from './widget-look.ts';

interface ScrollbarsProps {
  readonly look: WidgetLook;
  /** How far the content reaches beyond the widget. */
  readonly hidden: Insets;
}

/** LVGL shows them as long as there is something to scroll to. */
export function Scrollbars({ look: widgetLook, hidden }: ScrollbarsProps) {
  const look = barLook(widgetLook);
  const style = {
    width: look.number('width', 'scrollbar'),
    pads: look.pads('scrollbar'),
    shortest: look.sizes.dpx(10),
  };
  return scrollbarBoxes(look.widget, hidden, style).map((box, index) => (
    <PartBox key={index} look={look} part="scrollbar" box={box} />
  ));
}

/** LVGL draws less of a bar's style than of any other part's. */
function barLook(look: WidgetLook): WidgetLook {
  const isDrawn = ({ part, property }: StyleChange) =>
    part !== 'scrollbar' || !/^(bg_grad|bg_img|border_side|shadow_ofs)/.test(property);
  return look.with({ changes: look.context.changes.filter(isDrawn) });
}

/** Scrollbars at a place in an element that lacks the border which parts are placed inside of. */
export function PlacedScrollbars({ x, y, ...bars }: ScrollbarsProps & Point) {
  // So it is in nearly all of thousands of containers.
  if (Object.values(bars.hidden).every((pixels) => pixels === 0)) return null;
  const { left = 0, top = 0 } = bars.look.placed({ x: 0, y: 0, w: 0, h: 0 });
  return (
    <div style={{ position: 'absolute', left: x - Number(left), top: y - Number(top) }}>
      <Scrollbars {...bars} />
    </div>
  );
}
