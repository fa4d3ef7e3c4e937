/*
 * Checks the merge rules of `changeShapeType` on a rectangle that becomes an arc.
 */
import { expect, test } from 'vitest';
import { changeShapeType, createCanvasShape } from './canvas-shapes.ts';

test('a shape of another type stays where it is and keeps what the new type lacks', () => {
  // The red must give way to the arc's own colour, while `radius` must survive because an arc has
  // no such key.
  const rect = { ...createCanvasShape('RECT'), x: 25, y: 30, color: '#FF0000', radius: 8 };
  expect(changeShapeType(rect, 'ARC')).toEqual({
    id: rect.id,
    type: 'ARC',
    x: 25,
    y: 30,
    color: '#0775B7',
    opacity: 255,
    arcRadius: 30,
    startAngle: 0,
    endAngle: 270,
    arcWidth: 4,
    w: 100,
    h: 50,
    radius: 8,
    borderColor: '#000000',
    borderWidth: 0,
  });
});
