/*
 * Draws the horizontal and vertical grid lines of a chart. They are spread evenly over the plot,
 * which grows with the zoom, while their length is that of the widget. Lines that would coincide
 * with a visible border are left out.
 */
import { isBorderSide } from '../../../model/styles/border-sides.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { ChartProps } from './chart-axes.tsx';
import { ChartLayer } from './chart-layer.tsx';
import { shareOf } from './chart-layout.ts';
import { PixelLines } from './pixel-line.tsx';

/** The grid behind the values. It reaches from edge to edge, over the border. */
export function ChartDivisionLines({ look, spec, layout: { plot } }: ChartProps) {
  const { w, h } = spec;
  const stroke = look.stroke('line');
  const pads = look.pads();
  // A border with an opacity of 2 or less counts as none, so the outer lines stay.
  const hasBorder = look.number('border_width') > 0 && look.number('border_opa') > 2;
  // Without padding the first and the last line would lie on the border.
  const isOnBorder = (side: 'left' | 'right' | 'top' | 'bottom') =>
    hasBorder && pads[side] === 0 && isBorderSide(look.value('border_side'), side.toUpperCase());
  // Places are worked out for the full count before the ends are dropped, so the others don't
  // move: 5 lines over 100 stand at 0, 25, 50, 75 and 100, and skipping the first leaves 25 to
  // 100.
  const offsets = (length: number, count: number, skipsFirst: boolean, skipsLast: boolean) =>
    Array.from({ length: count }, (_, index) => shareOf(length, index, count)).slice(
      Number(skipsFirst),
      count - Number(skipsLast),
    );
  // LVGL can't draw a single one.
  const countOf = (count: number) => (count >= 2 ? Math.min(255, Math.round(count)) : 0);
  const props = propsOf(look.widget, 'lv_chart');
  // A count of 1 becomes 0 and gives no lines, 2.4 becomes 2, and 300 becomes 255.
  const rows = countOf(props.div_line_count_h);
  const columns = countOf(props.div_line_count_v);
  return (
    <ChartLayer size={spec}>
      <PixelLines
        stroke={stroke}
        lines={offsets(plot.h, rows, isOnBorder('top'), isOnBorder('bottom')).map((y) => ({
          x1: 0,
          x2: w,
          y1: plot.y + y,
          y2: plot.y + y,
        }))}
      />
      <PixelLines
        stroke={stroke}
        lines={offsets(plot.w, columns, isOnBorder('left'), isOnBorder('right')).map((x) => ({
          x1: plot.x + x,
          x2: plot.x + x,
          y1: 0,
          y2: h,
        }))}
      />
    </ChartLayer>
  );
}
