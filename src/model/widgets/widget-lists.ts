/** The lists that only some widget types have: cells, series, shapes and the like. */
export interface WidgetLists {
  readonly tableCells?: readonly (readonly string[])[];
  readonly btnMatrixMap?: readonly (readonly string[])[];
  readonly linePoints?: readonly Point[];
  readonly chartSeries?: readonly ChartSeries[];
  readonly chartAxes?: readonly ChartAxis[];
  readonly chartCursors?: readonly ChartCursor[];
  readonly meterScales?: readonly MeterScale[];
  readonly meterIndicators?: readonly MeterIndicator[];
  readonly spanItems?: readonly SpanItem[];
  readonly dropdownOptions?: readonly string[];
  readonly rollerOptions?: readonly string[];
  readonly listItems?: readonly ListItem[];
  readonly msgboxButtons?: readonly string[];
  readonly tilePages?: readonly string[];
  readonly menuItems?: readonly string[];
  readonly animImgSrc?: readonly string[];
  readonly canvasShapes?: readonly CanvasShape[];
  readonly keyboardTargetIds?: readonly string[];
  readonly winButtons?: readonly WinButton[];
  readonly tabPages?: readonly TabPage[];
}

export interface Point {
  readonly x: number;
  readonly y: number;
}

export interface ChartSeries {
  readonly name: string;
  readonly color: string;
  readonly opacity?: number;
  /** Numbers separated by commas; whatever is no number is dropped. */
  readonly valuesText: string;
  /** The x values of a scatter chart, in the same form. */
  readonly xValuesText?: string;
  readonly axis?: 'left' | 'right';
}

export type ChartSide = 'left' | 'right' | 'bottom' | 'top';

export interface ChartAxis {
  readonly axis: ChartSide;
  readonly rangeMin?: number;
  readonly rangeMax?: number;
  readonly enableTick?: boolean;
  readonly enableLabel?: boolean;
  readonly majorLen?: number;
  readonly minorLen?: number;
  readonly majorCount?: number;
  readonly minorCount?: number;
  readonly drawSize?: number;
}

export interface ChartCursor {
  readonly name?: string;
  readonly color: string;
  /** left, right, top, bottom, hor, ver; anything else reads as all. */
  readonly dir?: string;
  /** 'point' is bound to a point of a series; anything else reads as a free position. */
  readonly mode?: string;
  readonly x?: number;
  readonly y?: number;
  readonly seriesIndex?: number;
  readonly pointId?: number;
}

export interface MeterScale {
  readonly ticksCount: number;
  readonly ticksWidth: number;
  readonly ticksHei: number;
  readonly tickColor: string;
  readonly tickOpa?: number;
  /** Every n-th tick is a major one. */
  readonly majorNth: number;
  readonly majorWidth: number;
  readonly majorHei: number;
  readonly majorTickColor: string;
  readonly majorTickOpa?: number;
  readonly labelGap: number;
  readonly min: number;
  readonly max: number;
  readonly angleRange: number;
  readonly rotation: number;
  /** Absent means true. */
  readonly rangeEnabled?: boolean;
  /** Absent means true. */
  readonly majorEnabled?: boolean;
}

export interface MeterIndicator {
  readonly kind: 'needle_line' | 'needle_img' | 'arc' | 'scale_lines';
  readonly scaleIndex: number;
  readonly value?: number;
  readonly startValue?: number;
  readonly endValue?: number;
  readonly width?: number;
  readonly color?: string;
  readonly colorOpa?: number;
  readonly secondaryColor?: string;
  readonly secondaryColorOpa?: number;
  readonly widthMod?: number;
  readonly localGrad?: boolean;
  readonly rMod?: number;
  readonly imageSrc?: string;
  readonly sizeEnabled?: boolean;
  readonly sizeW?: number;
  readonly sizeH?: number;
  /** The needle image's pivot. */
  readonly posX?: number;
  readonly posY?: number;
}

export interface SpanItem {
  readonly text: string;
  readonly color?: string;
  readonly opa?: number;
  /** A typography reference. */
  readonly font?: string;
  /** Older projects; replaced by a typography reference when the project is opened. */
  readonly fontSize?: number;
  readonly underline?: boolean;
  readonly strikethrough?: boolean;
}

export interface ListItem {
  /** text, symbol, image or button; anything else reads as text. */
  readonly type: string;
  readonly text: string;
  readonly symbol?: string;
  readonly imageSrc?: string;
  readonly imageW?: number;
  readonly imageH?: number;
}

export interface TabPage {
  readonly id: string;
  readonly name: string;
  readonly content: string;
}

export interface WinButton {
  readonly id: string;
  readonly type: 'SYMBOL' | 'IMAGE';
  readonly symbol?: string;
  readonly imageSrc?: string;
  readonly width: number;
  readonly height: number;
}

export type CanvasShape =
  CanvasRect | CanvasArc | CanvasText | CanvasImage | CanvasLine | CanvasPolygon;

interface CanvasShapeBase {
  readonly id: string;
  readonly x: number;
  readonly y: number;
  readonly color?: string;
  readonly opacity?: number;
}

export interface CanvasRect extends CanvasShapeBase {
  readonly type: 'RECT';
  readonly w?: number;
  readonly h?: number;
  readonly radius?: number;
  readonly borderColor?: string;
  readonly borderWidth?: number;
  readonly gradDir?: string;
  readonly gradColor?: string;
  readonly gradMainStop?: number;
  readonly gradStop?: number;
}

export interface CanvasArc extends CanvasShapeBase {
  readonly type: 'ARC';
  readonly arcRadius?: number;
  readonly startAngle?: number;
  readonly endAngle?: number;
  readonly arcWidth?: number;
}

export interface CanvasText extends CanvasShapeBase {
  readonly type: 'TEXT';
  readonly text?: string;
  readonly maxWidth?: number;
  readonly fontSize?: number;
  readonly fontFamily?: string;
}

export interface CanvasImage extends CanvasShapeBase {
  readonly type: 'IMAGE';
  readonly w?: number;
  readonly h?: number;
  readonly imageSrc?: string;
}

export interface CanvasLine extends CanvasShapeBase {
  readonly type: 'LINE';
  readonly points: readonly Point[];
  readonly lineWidth?: number;
  readonly roundedEnd?: boolean;
}

export interface CanvasPolygon extends CanvasShapeBase {
  readonly type: 'POLYGON';
  readonly points: readonly Point[];
  readonly borderColor?: string;
  readonly borderWidth?: number;
}
