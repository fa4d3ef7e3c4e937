/*
 * Creates canvas shapes and turns one type into another. Both paths take their values from the
 * `newShapes` table: a new shape adds a fresh id to an entry, and a changed one lays the entry
 * over the old record.
 */
import { newId } from '../../../base/ids.ts';
import type { CanvasShape } from '../../../model/widgets/widget-lists.ts';

export type ShapeType = CanvasShape['type'];

export function createCanvasShape(type: ShapeType): CanvasShape {
  // The copy is shallow, so new lines share one `points` array with the table, as do new polygons.
  // Replace that array on an edit instead of changing it in place.
  return { id: newId(), ...newShapes[type] };
}

/** Makes another shape of it in the same place. What only the old type has waits in the record. */
export function changeShapeType(shape: CanvasShape, type: ShapeType): CanvasShape {
  const { id, x, y } = shape;
  // The order of the spreads decides which value wins. A red rectangle at 25, 30 that becomes an
  // arc takes the arc's #0775B7, but the trailing `id, x, y` beat the table's 40, 40.
  return { ...shape, ...newShapes[type], id, x, y };
}

/**
 * The mapped type ties each key to the shape of that same type, so an arc's values under `RECT`
 * would not compile. The id is left out because it must be new for each shape.
 */
const newShapes: {
  readonly [Type in ShapeType]: Omit<Extract<CanvasShape, { type: Type }>, 'id'>;
} = {
  RECT: {
    type: 'RECT',
    x: 10,
    y: 10,
    color: '#0775B7',
    opacity: 255,
    w: 100,
    h: 50,
    radius: 0,
    borderColor: '#000000',
    borderWidth: 0,
  },
  ARC: {
    type: 'ARC',
    x: 40,
    y: 40,
    color: '#0775B7',
    opacity: 255,
    arcRadius: 30,
    startAngle: 0,
    endAngle: 270,
    arcWidth: 4,
  },
  TEXT: {
    type: 'TEXT',
    x: 10,
    y: 10,
    color: '#000000',
    opacity: 255,
    text: 'Text',
    maxWidth: 100,
    fontSize: 16,
    fontFamily: 'montserrat',
  },
  IMAGE: {
    type: 'IMAGE',
    x: 10,
    y: 10,
    color: '#000000',
    opacity: 255,
    w: 100,
    h: 50,
    imageSrc: '',
  },
  LINE: {
    type: 'LINE',
    x: 0,
    y: 0,
    color: '#000000',
    opacity: 255,
    lineWidth: 4,
    roundedEnd: false,
    points: [
      { x: 10, y: 10 },
      { x: 80, y: 10 },
    ],
  },
  POLYGON: {
    type: 'POLYGON',
    x: 0,
    y: 0,
    color: '#0775B7',
    opacity: 255,
    borderColor: '#000000',
    borderWidth: 0,
    points: [
      { x: 10, y: 10 },
      { x: 60, y: 10 },
      { x: 35, y: 50 },
    ],
  },
};
