import { Fragment } from 'react';
import { readColor } from '../../../model/styles/read-color.ts';
import { boxCss } from '../padded-boxes.ts';
import { fittedBorder } from '../part-box.tsx';
import { colorWithOpa } from '../styles/css-colors.ts';
import { noPadding } from '../styles/side-css.ts';
import type { ChartProps } from './chart-axes.tsx';
import { ChartLayer } from './chart-layer.tsx';
import { LinePieces } from './line-pieces.tsx';

export function ChartSeriesShapes(chart: ChartProps) {
  return chart.spec.type === 'BAR' ? <Bars {...chart} /> : <LinesWithPoints {...chart} />;
}

function Bars({ look, spec, layout: { points, barWidth } }: ChartProps) {
  const css = { ...look.partCss('items'), ...noPadding, backgroundImage: undefined };
  // Only the upper corners are round: the lower ones are out of sight.
  const bottom = spec.h + look.number('radius', 'items');
  return points.map((tops, seriesIndex) =>
    tops.map(({ x, y }, index) => (
      <div
        key={`${seriesIndex} ${index}`}
        style={{
          ...css,
          ...boxCss({ x, y, w: barWidth, h: Math.max(0, bottom - y) }),
          backgroundColor: readColor(spec.series[seriesIndex]?.color),
        }}
      />
    )),
  );
}

function LinesWithPoints({ look, spec, layout }: ChartProps) {
  const stroke = look.stroke('line', 'items');
  // An even number of pixels has its middle between two of them.
  const middle = (stroke.strokeWidth % 2) / 2;
  const css = { ...look.partCss('indicator'), ...noPadding };
  const halfOf = (property: string) => Math.trunc(look.number(property, 'indicator') / 2);
  const [halfWidth, halfHeight] = [halfOf('width'), halfOf('height')];
  const size = { w: 2 * halfWidth + 1, h: 2 * halfHeight + 1 };
  const isScatter = spec.type === 'SCATTER';
  const isCrowded = !isScatter && layout.pointCount >= layout.plot.w;
  const hasPoints = halfWidth > 0 && halfHeight > 0 && !isCrowded;
  return layout.points.map((points, index) => {
    const color = spec.series[index]?.color;
    const fill = colorWithOpa(color, look.value('bg_opa', 'indicator'));
    const line = points.map(({ x, y }) => ({ x: x + middle, y: y + middle }));
    // LVGL leaves out the last dot of a scatter chart that has room for more.
    const dots = isScatter && points.length < layout.pointCount ? points.slice(0, -1) : points;
    return (
      <Fragment key={index}>
        <ChartLayer size={spec}>
          <LinePieces points={line} stroke={{ ...stroke, stroke: readColor(color) ?? 'none' }} />
        </ChartLayer>
        {hasPoints &&
          dots.map(({ x, y }, pointIndex) => (
            <div
              key={pointIndex}
              style={{
                ...fittedBorder({ ...css, backgroundColor: fill }, size),
                ...boxCss({ x: x - halfWidth, y: y - halfHeight, ...size }),
              }}
            />
          ))}
      </Fragment>
    );
  });
}
