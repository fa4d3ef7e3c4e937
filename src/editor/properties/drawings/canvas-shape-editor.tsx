/*
 * Renders the property rows for one canvas shape: its type, its position where that applies, and
 * the rows that belong to the type. The shape comes in through props and no state is kept here.
 * Each edit builds a whole new shape and hands it to `onChange`, so the caller owns the record.
 * Choosing another type goes through `changeShapeType`, and the next render then picks other rows.
 */
import type { ReactNode } from 'react';
import type { CanvasShape } from '../../../model/widgets/widget-lists.ts';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Select } from '../../controls/select.tsx';
import { useTexts } from '../../i18n/texts.ts';
import {
  ArcFields,
  ImageFields,
  LineFields,
  PolygonFields,
  RectFields,
  type ShapeFieldsProps,
  TextFields,
} from './canvas-shape-fields.tsx';
import { canvasShapeTypes, shapeTypeOrder } from './canvas-shape-types.ts';
import { changeShapeType } from './canvas-shapes.ts';
import { ShapeNumbers } from './shape-numbers.tsx';

export function CanvasShapeEditor({ shape, onChange }: ShapeFieldsProps<CanvasShape>) {
  const t = useTexts();
  // A line and a polygon are placed by their points, which their own fields edit, so the X and Y
  // row is left out for them.
  const hasPosition = shape.type !== 'LINE' && shape.type !== 'POLYGON';
  return (
    <>
      <PropertyRow label={t('properties.canvas.type')}>
        <Select
          value={shape.type}
          options={shapeTypeOrder.map((type) => ({
            value: type,
            label: t(canvasShapeTypes[type].label),
          }))}
          onChange={(type) => onChange(changeShapeType(shape, type))}
        />
      </PropertyRow>
      {hasPosition && (
        <PropertyRow label={t('properties.canvas.position')}>
          <ShapeNumbers
            shape={shape}
            onChange={onChange}
            numbers={[
              { key: 'x', letter: 'X' },
              { key: 'y', letter: 'Y' },
            ]}
          />
        </PropertyRow>
      )}
      <TypeFields shape={shape} onChange={onChange} />
    </>
  );
}

/**
 * The switch narrows `shape` to one member of the union, which lets each component take its exact
 * type. There is no default case, so a new shape type needs a case here.
 */
function TypeFields({ shape, onChange }: ShapeFieldsProps<CanvasShape>): ReactNode {
  switch (shape.type) {
    case 'RECT':
      return <RectFields shape={shape} onChange={onChange} />;
    case 'TEXT':
      return <TextFields shape={shape} onChange={onChange} />;
    case 'IMAGE':
      return <ImageFields shape={shape} onChange={onChange} />;
    case 'ARC':
      return <ArcFields shape={shape} onChange={onChange} />;
    case 'LINE':
      return <LineFields shape={shape} onChange={onChange} />;
    case 'POLYGON':
      return <PolygonFields shape={shape} onChange={onChange} />;
  }
}
