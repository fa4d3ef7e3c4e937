/*
 * Holds the rows for each type of canvas shape, plus the rows that several types share. A
 * component reads the shape from its props, shows a fallback for a missing value, and reports an
 * edit as a copy of the shape with the changed keys replaced. Nothing is written just by showing a
 * fallback. Plain numbers go through `ShapeNumbers`, which gets the same shape and `onChange`
 * along with the keys to edit.
 */
import type {
  CanvasArc,
  CanvasImage,
  CanvasLine,
  CanvasPolygon,
  CanvasRect,
  CanvasShape,
  CanvasText,
} from '../../../model/widgets/widget-lists.ts';
import { ColorField } from '../../controls/colors/color-field.tsx';
import type { ColorGradient } from '../../controls/colors/color-gradient.ts';
import { ImageField } from '../../controls/images/image-field.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Select } from '../../controls/select.tsx';
import { LabeledSwitch } from '../../controls/switches.tsx';
import { TextArea } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { PointsEditor } from './points-editor.tsx';
import { ShapeNumbers } from './shape-numbers.tsx';

/**
 * `Shape` narrows what a component reads, while `onChange` accepts any canvas shape. That way one
 * callback from the editor fits the fields of every type.
 */
export interface ShapeFieldsProps<Shape> {
  readonly shape: Shape;
  readonly onChange: (shape: CanvasShape) => void;
}

/**
 * Shown when a shape has no colour of its own. It reaches the record when the user commits a
 * colour, not before.
 */
const defaultColor = '#000000';

/**
 * The colour field commits colour, opacity and gradient together, so they go into one new shape.
 * When a commit brings no gradient, `gradientOf(shape)` fills in the present one, and a plain
 * colour change leaves the gradient as it was. The field calls the parts `dir`, `color`,
 * `mainStop` and `gradStop`, and they are mapped back to the flat `grad…` keys of the record here.
 * Missing stops become 0 and 255, the same fallbacks that `gradientOf` uses.
 */
export function RectFields(props: ShapeFieldsProps<CanvasRect>) {
  const t = useTexts();
  const { shape, onChange } = props;
  return (
    <>
      <PropertyRow label={t('properties.canvas.color')}>
        <ColorField
          value={shape.color ?? defaultColor}
          alpha={shape.opacity ?? 255}
          gradient={gradientOf(shape)}
          onCommit={(color, opacity, gradient = gradientOf(shape)) =>
            onChange({
              ...shape,
              color,
              opacity,
              gradDir: gradient.dir,
              gradColor: gradient.color,
              gradMainStop: gradient.mainStop ?? 0,
              gradStop: gradient.gradStop ?? 255,
            })
          }
        />
      </PropertyRow>
      <PropertyRow label={t('properties.canvas.size')}>
        <ShapeNumbers {...props} numbers={sizeNumbers} />
      </PropertyRow>
      <BorderRow {...props} />
      <PropertyRow label={t('properties.canvas.radius')}>
        <ShapeNumbers {...props} numbers={[{ key: 'radius' }]} />
      </PropertyRow>
    </>
  );
}

/**
 * Shared by rectangles and images. `as const` keeps 'w' and 'h' as literal types; without it the
 * keys would widen to string and no longer name particular fields of a shape.
 */
const sizeNumbers = [
  { key: 'w', letter: 'W' },
  { key: 'h', letter: 'H' },
] as const;

/**
 * Gathers the flat gradient keys into the object that the colour field takes. A direction other
 * than 'HOR' or 'VER' counts as 'NONE', so a rectangle without gradient keys gives NONE, #FFFFFF,
 * 0 and 255. The first colour commit on such a rectangle writes these values into its record.
 */
function gradientOf({ gradDir, gradColor, gradMainStop, gradStop }: CanvasRect): ColorGradient {
  return {
    dir: gradDir === 'HOR' || gradDir === 'VER' ? gradDir : 'NONE',
    color: gradColor ?? '#FFFFFF',
    mainStop: gradMainStop ?? 0,
    gradStop: gradStop ?? 255,
  };
}

/**
 * The font size falls back to 16, the size that a new text shape also starts with, so keep the two
 * equal. The text is replaced on commit, and an absent text is shown as an empty one.
 */
export function TextFields(props: ShapeFieldsProps<CanvasText>) {
  const t = useTexts();
  const { shape, onChange } = props;
  return (
    <>
      <FillRow {...props} />
      <PropertyRow label={t('properties.canvas.maxWidth')}>
        <ShapeNumbers {...props} numbers={[{ key: 'maxWidth' }]} />
      </PropertyRow>
      <PropertyRow label={t('properties.canvas.font')}>
        <ShapeNumbers {...props} numbers={[{ key: 'fontSize', defaultValue: 16 }]} />
        <Select
          value="montserrat"
          options={[{ value: 'montserrat', label: 'montserrat' }]}
          onChange={(fontFamily) => onChange({ ...shape, fontFamily })}
        />
      </PropertyRow>
      <PropertyRow label={t('properties.canvas.text')} isStacked>
        <TextArea
          rows={3}
          value={shape.text ?? ''}
          onCommit={(text) => onChange({ ...shape, text })}
        />
      </PropertyRow>
    </>
  );
}

/**
 * Width and height use the same `sizeNumbers` as a rectangle. A missing image source is passed on
 * as an empty string, so the field gets a string in either case.
 */
export function ImageFields(props: ShapeFieldsProps<CanvasImage>) {
  const t = useTexts();
  const { shape, onChange } = props;
  return (
    <>
      <PropertyRow label={t('properties.canvas.size')}>
        <ShapeNumbers {...props} numbers={sizeNumbers} />
      </PropertyRow>
      <PropertyRow label={t('properties.canvas.image')}>
        <ImageField
          value={shape.imageSrc ?? ''}
          onChange={(imageSrc) => onChange({ ...shape, imageSrc })}
        />
      </PropertyRow>
    </>
  );
}

/**
 * The colour field gets no alpha here and reports a colour alone. The spread carries the shape's
 * opacity along unchanged.
 */
export function ArcFields(props: ShapeFieldsProps<CanvasArc>) {
  const t = useTexts();
  const { shape, onChange } = props;
  return (
    <>
      <PropertyRow label={t('properties.canvas.angle')}>
        <ShapeNumbers {...props} numbers={[{ key: 'startAngle' }, { key: 'endAngle' }]} />
      </PropertyRow>
      <PropertyRow label={t('properties.canvas.color')}>
        <ColorField
          value={shape.color ?? defaultColor}
          onChange={(color) => onChange({ ...shape, color })}
        />
        <ShapeNumbers
          {...props}
          numbers={[{ key: 'arcWidth', title: t('properties.canvas.arcWidth') }]}
        />
      </PropertyRow>
      <PropertyRow label={t('properties.canvas.radius')}>
        <ShapeNumbers {...props} numbers={[{ key: 'arcRadius' }]} />
      </PropertyRow>
    </>
  );
}

/**
 * Comparing with true makes a line without `roundedEnd` show as off, and gives the switch a real
 * boolean. As with an arc, the colour is edited without its opacity.
 */
export function LineFields(props: ShapeFieldsProps<CanvasLine>) {
  const t = useTexts();
  const { shape, onChange } = props;
  return (
    <>
      <PropertyRow label={t('properties.canvas.color')}>
        <ColorField
          value={shape.color ?? defaultColor}
          onChange={(color) => onChange({ ...shape, color })}
        />
        <ShapeNumbers
          {...props}
          numbers={[{ key: 'lineWidth', title: t('properties.canvas.lineWidth') }]}
        />
      </PropertyRow>
      <PropertyRow label={t('properties.canvas.roundedEnd')}>
        <LabeledSwitch
          checked={shape.roundedEnd === true}
          onCheckedChange={(roundedEnd) => onChange({ ...shape, roundedEnd })}
        />
      </PropertyRow>
      <ShapePointsEditor {...props} />
    </>
  );
}

/**
 * A polygon has no rows of its own: it joins the fill row of a text, the border row of a rectangle
 * and the point list of a line. A change to one of those rows therefore shows up in both types
 * that use it.
 */
export function PolygonFields(props: ShapeFieldsProps<CanvasPolygon>) {
  return (
    <>
      <FillRow {...props} />
      <BorderRow {...props} />
      <ShapePointsEditor {...props} />
    </>
  );
}

/**
 * Colour and opacity go out in one call. Two calls would each spread the same old `shape`, and the
 * second would undo the first.
 */
function FillRow({ shape, onChange }: ShapeFieldsProps<CanvasText | CanvasPolygon>) {
  const t = useTexts();
  return (
    <PropertyRow label={t('properties.canvas.color')}>
      <ColorField
        value={shape.color ?? defaultColor}
        alpha={shape.opacity ?? 255}
        onCommit={(color, opacity) => onChange({ ...shape, color, opacity })}
      />
    </PropertyRow>
  );
}

/**
 * Sets the border's colour and width, which both a rectangle and a polygon have. The colour is
 * edited without an alpha, since `opacity` is set with the fill.
 */
function BorderRow(props: ShapeFieldsProps<CanvasRect | CanvasPolygon>) {
  const t = useTexts();
  const { shape, onChange } = props;
  return (
    <PropertyRow label={t('properties.canvas.border')}>
      <ColorField
        value={shape.borderColor ?? defaultColor}
        onChange={(borderColor) => onChange({ ...shape, borderColor })}
      />
      <ShapeNumbers
        {...props}
        numbers={[{ key: 'borderWidth', title: t('properties.canvas.borderWidth') }]}
      />
    </PropertyRow>
  );
}

/**
 * Replaces the whole point list on an edit and treats a missing list as empty. An added point
 * starts from 0, 0.
 */
function ShapePointsEditor({ shape, onChange }: ShapeFieldsProps<CanvasLine | CanvasPolygon>) {
  const t = useTexts();
  return (
    <PointsEditor
      title={t('properties.canvas.points')}
      points={shape.points ?? []}
      onChange={(points) => onChange({ ...shape, points })}
      newPoint={{ x: 0, y: 0 }}
    />
  );
}
