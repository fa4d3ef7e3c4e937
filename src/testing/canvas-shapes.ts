/*
 * Sample shapes for canvas tests, which share one place and colour and differ in kind and in edge
 * cases, such as an image without a source or a line with a single point.
 */
import type { Point } from '../model/geometry/box.ts';
import type { CanvasShape } from '../model/widgets/widget-lists.ts';

export const toPoints = (...pairs: [number, number][]): Point[] =>
  pairs.map(([x, y]) => ({ x, y }));

const at = { id: 'shape', x: 1, y: 2, color: '#f00' };
/**
 * Joined in this order, the five points cross each other's edges. The first three alone make a
 * plain triangle.
 */
const star = toPoints([50, 0], [79, 91], [2, 35], [98, 35], [21, 91]);

/** All that a canvas can draw, and a polygon that LVGL 8 can't. */
export const canvasShapes: readonly CanvasShape[] = [
  { ...at, type: 'RECT', gradDir: 'HOR' },
  { ...at, type: 'ARC', startAngle: -90, endAngle: 90 },
  { ...at, type: 'TEXT', text: '"*/', fontSize: 20 },
  { ...at, type: 'IMAGE', imageSrc: 'a.png' },
  { ...at, type: 'IMAGE' },
  { ...at, type: 'LINE', points: toPoints([1, 1]) },
  { ...at, type: 'LINE', points: star },
  { ...at, type: 'POLYGON', points: star },
  { ...at, type: 'POLYGON', points: star.slice(0, 3) },
];
