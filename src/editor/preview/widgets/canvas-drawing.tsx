/*
 * Turns one canvas shape into an absolutely placed element, picked by the shape's type.
 * Rectangles, images and texts become styled divs; arcs and lines become strokes in an SVG that
 * covers the canvas. Polygons take one of two ways, depending on what the LVGL version can do: a
 * clipped rectangle or a fan of triangles. Values that a shape leaves out get their defaults here,
 * just before they become CSS or SVG attributes.
 */
import type { CSSProperties, ReactNode } from 'react';
import type { Point } from '../../../model/geometry/box.ts';
import { profileCapabilities } from '../../../model/lvgl/profiles.ts';
import { readColor } from '../../../model/styles/read-color.ts';
import { canFillPolygon } from '../../../model/widgets/canvas-polygon.ts';
import type {
  CanvasArc,
  CanvasImage,
  CanvasLine,
  CanvasPolygon,
  CanvasRect,
  CanvasShape,
  CanvasText,
} from '../../../model/widgets/widget-lists.ts';
import { canvasFontName } from '../fonts/part-fonts.ts';
import { boxCss } from '../padded-boxes.ts';
import { opaToUnit } from '../styles/css-colors.ts';
import { styleValuesToCss } from '../styles/style-css.ts';
import type { SvgStroke } from '../styles/svg-stroke.ts';
import type { WidgetLook } from '../widget-look.ts';
import { LinePieces } from './line-pieces.tsx';
import { RingPiece } from './ring-piece.tsx';
import { seeThroughText } from './see-through-text.ts';
import { TextBlock } from './text-block.tsx';

interface CanvasDrawingProps {
  readonly look: WidgetLook;
  readonly shape: CanvasShape;
}

/** One shape of a canvas, in the canvas's own pixels. */
export function CanvasDrawing({ look, shape }: CanvasDrawingProps): ReactNode {
  switch (shape.type) {
    case 'RECT':
      return <div style={rectCss(shape)} />;
    case 'POLYGON':
      return <PolygonDrawing polygon={shape} versionId={look.context.versionId} />;
    case 'ARC':
      return <ArcDrawing {...shape} />;
    case 'LINE':
      return <LineDrawing {...shape} />;
    case 'IMAGE':
      return <div style={imageCss(shape, look)} />;
    case 'TEXT':
      return (
        <div style={textCss(shape, look)}>
          <TextBlock>{shape.text ?? 'Text'}</TextBlock>
        </div>
      );
  }
}

function rectCss(rect: CanvasRect): CSSProperties {
  const { x, y, w = 60, h = 40, radius = 0, gradDir, gradColor = '#ffffff' } = rect;
  // `boxCss` is spread last, so that its place and size win over anything the style values set.
  return {
    ...styleValuesToCss({
      ...fillValues(rect),
      radius,
      bg_grad_dir: gradDir,
      bg_grad_color: gradColor,
      bg_main_stop: rect.gradMainStop,
      bg_grad_stop: rect.gradStop,
    }),
    ...boxCss({ x, y, w, h }),
  };
}

/**
 * With native polygons one clipped div is enough, and points that `canFillPolygon` rejects draw
 * nothing. Otherwise triangles fill the shape and a separate closed line makes its border.
 */
function PolygonDrawing({ polygon, versionId }: PolygonDrawingProps) {
  const { points = [], color, opacity, borderColor, borderWidth = 0 } = polygon;
  if (profileCapabilities(versionId).canvasNativePolygon) {
    return canFillPolygon(points) && <div style={polygonCss(polygon)} />;
  }
  const [first] = points;
  // The border has the polygon's opacity here, unlike in `fillValues`, which gives the opacity to
  // the background alone.
  const border = strokeOf({ color: borderColor ?? '#000000', opacity }, borderWidth, true);
  // The triangles share the first point. `slice(2)` shifts the index, so `points[index + 1]` is
  // the point just before `point`: four points give 0-1-2 and 0-2-3. Fewer than three give no
  // triangle, though a border can still be drawn.
  return (
    <svg style={overlay}>
      {points.slice(2).map((point, index) => (
        <polygon
          key={index}
          points={[first, points[index + 1], point].map((at) => `${at?.x},${at?.y}`).join(' ')}
          fill={readColor(color) ?? '#ffffff'}
          fillOpacity={opaToUnit(opacity)}
        />
      ))}
      {first && borderWidth > 0 && <LinePieces points={[...points, first]} stroke={border} />}
    </svg>
  );
}

interface PolygonDrawingProps {
  readonly polygon: CanvasPolygon;
  readonly versionId: string | undefined;
}

/** LVGL cuts it out of a rectangle, of whose border only the corners of the polygon keep a piece. */
function polygonCss(polygon: CanvasPolygon): CSSProperties {
  const { points = [] } = polygon;
  const [xs, ys] = [points.map(({ x }) => x), points.map(({ y }) => y)];
  // `Math.min` of nothing is Infinity, which must not get into the box below.
  if (points.length === 0) return {};
  const [left, top] = [Math.min(...xs), Math.min(...ys)];
  // A clip path counts from the corner of its own box, so the place of the box is taken off each
  // corner. The box is one pixel larger than the difference of the coordinates because both end
  // pixels belong to it: x from 10 to 20 is 11 wide.
  const corners = withinAllSides(points).map(({ x, y }) => `${x - left}px ${y - top}px`);
  return {
    ...styleValuesToCss(fillValues(polygon)),
    ...boxCss({ x: left, y: top, w: Math.max(...xs) - left + 1, h: Math.max(...ys) - top + 1 }),
    // Without a corner, nothing is left of it.
    clipPath: `polygon(${corners.join(', ') || '0 0'})`,
  };
}

/** Each side cuts the whole rectangle, which takes pieces off a polygon with a dent. */
function withinAllSides(points: readonly Point[]): readonly Point[] {
  // The last point has no next one, so its side leads back to the first and closes the outline.
  const sides = points.map(
    (from, index) => [from, points[index + 1] ?? points[0] ?? from] as const,
  );
  // Twice the area, with a sign that tells which way round the points run. Multiplying by that
  // sign makes `depth` positive on the inner side for either direction. With an area of 0 each
  // depth is 0, and all corners stay.
  const area = sides.reduce((sum, [from, to]) => sum + from.x * to.y - to.x * from.y, 0);
  return sides.reduce<readonly Point[]>((rest, [from, to]) => {
    const depth = ({ x, y }: Point) =>
      ((to.x - from.x) * (y - from.y) - (to.y - from.y) * (x - from.x)) * Math.sign(area);
    // Walks the outline that earlier sides left and keeps the corners on or inside this side.
    // Where two neighbours lie on different sides of it, the crossing is added between them, so
    // the order of the outline is kept.
    return rest.flatMap((corner, index) => {
      const next = rest[index + 1] ?? rest[0] ?? corner;
      const [here, there] = [depth(corner), depth(next)];
      // Depths of 6 and -2 put the crossing at 6 / 8, three quarters of the way. Equal depths
      // divide by zero, but the result is then unused, since their product isn't negative.
      const share = here / (here - there);
      const crossing = {
        x: corner.x + (next.x - corner.x) * share,
        y: corner.y + (next.y - corner.y) * share,
      };
      return [...(here >= 0 ? [corner] : []), ...(here * there < 0 ? [crossing] : [])];
    });
  }, points);
}

/** The border takes no part in the opacity. */
function fillValues({ color, opacity, borderColor, borderWidth }: CanvasRect | CanvasPolygon) {
  return {
    bg_color: color ?? '#ffffff',
    bg_opa: opacity,
    border_color: borderColor ?? '#000000',
    border_width: borderWidth ?? 0,
  };
}

function ArcDrawing({ x, y, startAngle = 0, endAngle = 270, arcRadius = 30, ...arc }: CanvasArc) {
  const turn = endAngle - startAngle;
  // The second remainder brings negative turns into 0 to 359: from 300 to 20 is -280, which
  // becomes 80. A full turn is caught first, as the remainder would make it 0.
  const span = turn >= 360 ? 360 : ((turn % 360) + 360) % 360;
  return (
    <svg style={overlay}>
      <RingPiece
        cx={x}
        cy={y}
        radius={arcRadius}
        start={startAngle}
        end={startAngle + span}
        stroke={strokeOf(arc, arc.arcWidth)}
      />
    </svg>
  );
}

function LineDrawing({ points = [], ...line }: CanvasLine) {
  return (
    <svg style={overlay}>
      <LinePieces points={points} stroke={strokeOf(line, line.lineWidth, line.roundedEnd)} />
    </svg>
  );
}

/**
 * There is no `viewBox`, so one SVG unit is one CSS pixel and the shapes' coordinates can be used
 * unchanged.
 */
const overlay: CSSProperties = { position: 'absolute', inset: 0, width: '100%', height: '100%' };

function strokeOf(
  { color, opacity }: Pick<CanvasShape, 'color' | 'opacity'>,
  width = 4,
  isRounded = false,
): SvgStroke {
  return {
    fill: 'none',
    stroke: readColor(color) ?? '#ffffff',
    strokeWidth: width,
    strokeOpacity: opaToUnit(opacity),
    strokeLinecap: isRounded ? 'round' : 'butt',
  };
}

/** In its own size. Squares stand for an image that isn't there. */
function imageCss({ x, y, w = 0, h = 0, ...shape }: CanvasImage, look: WidgetLook): CSSProperties {
  const image = look.image(shape.imageSrc);
  // The size of a found image wins; `w` and `h` of the shape count only for the squares.
  const place = boxCss({ x, y, w: image?.w ?? w, h: image?.h ?? h });
  return image
    ? { ...place, backgroundImage: `url("${image.url}")`, opacity: opaToUnit(shape.opacity) }
    : { ...place, backgroundImage: squares, backgroundSize: '8px 8px', border: '1px dashed #999' };
}

const squares = 'repeating-conic-gradient(#ccc 0 25%, #fff 0 50%)';

function textCss(shape: CanvasText, look: WidgetLook): CSSProperties {
  const { x, y, maxWidth = 100, fontSize, color = '#ffffff', opacity } = shape;
  return {
    position: 'absolute',
    left: x,
    top: y,
    width: maxWidth,
    ...look.fontCss(canvasFontName(fontSize)),
    ...seeThroughText(color, opacity, look.traits),
  };
}
