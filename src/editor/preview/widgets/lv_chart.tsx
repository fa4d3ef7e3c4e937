/*
 * Draws a chart in layers from one shared spec. `chartSpec` gathers properties, series, axes,
 * room, zoom and gaps, `layoutChart` computes the plot from them, and all the layers get both, so
 * that lines, series and cursors fit together. A plot larger than the room is cut off, and the
 * scrollbars show by how much.
 */
import type { Box } from '../../../model/geometry/box.ts';
import { profileCapabilities } from '../../../model/lvgl/profiles.ts';
import { chartAxesOf } from '../../../model/widgets/chart-axes.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { contentBox } from '../padded-boxes.ts';
import { PreviewBox } from '../preview-box.tsx';
import { Scrollbars } from '../scrollbars.tsx';
import type { PreviewProps, WidgetLook } from '../widget-look.ts';
import { ChartAxes } from './chart-axes.tsx';
import { ChartCursors } from './chart-cursors.tsx';
import { ChartDivisionLines } from './chart-division-lines.tsx';
import { type ChartSpec, layoutChart } from './chart-layout.ts';
import { ChartSeriesShapes } from './chart-series-shapes.tsx';

export function ChartPreview({ widget: { w, h }, look }: PreviewProps) {
  const spec = chartSpec(look);
  const layout = layoutChart(spec);
  const chart = { look, spec, layout };
  const { room } = spec;
  // What a zoomed plot has beyond its room lies at the right and at the bottom; a plot of 300 in a
  // room of 200 hides 100.
  const hidden = {
    left: 0,
    right: layout.plot.w - room.w,
    top: 0,
    bottom: layout.plot.h - room.h,
  };
  // The axes stay outside the element that cuts off, so they can be drawn beyond the widget's
  // edges.
  return (
    <PreviewBox look={look}>
      <ChartAxes {...chart} />
      <div style={{ ...look.placed({ x: 0, y: 0, w, h }), overflow: 'hidden' }}>
        <ChartDivisionLines {...chart} />
        <ChartSeriesShapes {...chart} />
        <ChartCursors {...chart} />
      </div>
      <Scrollbars look={look} hidden={hidden} />
    </PreviewBox>
  );
}

function chartSpec(look: WidgetLook): ChartSpec {
  const { widget } = look;
  const props = propsOf(widget, 'lv_chart');
  const canZoom = profileCapabilities(look.context.versionId).chartAxisTickAndZoom;
  // Profiles without this capability ignore the widget's zoom and take 256; the others raise
  // values below 16 to 16.
  const zoomOf = (zoom: number) => (canZoom ? Math.max(16, zoom) : 256);
  return {
    w: widget.w,
    h: widget.h,
    type: props.type,
    series: widget.chartSeries ?? [],
    axes: chartAxesOf(widget),
    pointCount: props.point_count,
    room: chartRoom(look),
    zoom: { x: zoomOf(props.zoom_x), y: zoomOf(props.zoom_y) },
    keepsToRange: look.traits.keepsChartsToRange,
    gaps: { points: look.number('pad_column'), bars: look.number('pad_column', 'items') },
  };
}

/**
 * The room of the diagram. It begins below borders that aren't drawn, whether LVGL has room for
 * them or not.
 */
function chartRoom(look: WidgetLook): Box {
  const { left, top } = look.pads();
  const border = look.number('border_width');
  // The spread comes first: width and height remain those of the content box, only the place is
  // replaced.
  return { ...contentBox(look), x: left + border, y: top + border };
}
