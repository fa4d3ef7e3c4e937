import { newId } from '../../base/ids.ts';
import {
  essential,
  type Kind,
  listOf,
  number,
  oneOf,
  record,
  type RecordOf,
  required,
  text,
  type ValueOf,
  variants,
  yesNo,
} from '../project/record-kinds.ts';

const point = record({ x: required(number, 0), y: required(number, 0) });

export type ChartSeries = ValueOf<typeof chartSeries>;

const chartSeries = record({
  name: required(text, ''),
  color: required(text, '#2196F3'),
  opacity: number,
  /** Numbers separated by commas; whatever is no number is dropped. */
  valuesText: required(text, ''),
  /** The x values of a scatter chart, in the same form. */
  xValuesText: text,
  axis: oneOf('left', 'right'),
});

export type ChartSide = ChartAxis['axis'];
export type ChartAxis = ValueOf<typeof chartAxis>;

const chartAxis = record({
  axis: essential(oneOf('left', 'right', 'bottom', 'top')),
  rangeMin: number,
  rangeMax: number,
  enableTick: yesNo,
  enableLabel: yesNo,
  majorLen: number,
  minorLen: number,
  majorCount: number,
  minorCount: number,
  drawSize: number,
});

export type ChartCursor = ValueOf<typeof chartCursor>;

const chartCursor = record({
  name: text,
  color: required(text, '#F44336'),
  /** left, right, top, bottom, hor, ver; anything else reads as all. */
  dir: text,
  /** 'point' is bound to a point of a series; anything else reads as a free position. */
  mode: text,
  x: number,
  y: number,
  seriesIndex: number,
  pointId: number,
});

export type MeterScale = ValueOf<typeof meterScale>;

export const meterScale = record({
  ticksCount: required(number, 21),
  ticksWidth: required(number, 1),
  ticksHei: required(number, 8),
  tickColor: required(text, '#9E9E9E'),
  tickOpa: number,
  /** Every n-th tick is a major one. */
  majorNth: required(number, 5),
  majorWidth: required(number, 3),
  majorHei: required(number, 14),
  majorTickColor: required(text, '#424242'),
  majorTickOpa: number,
  labelGap: required(number, 6),
  min: required(number, 0),
  max: required(number, 100),
  angleRange: required(number, 270),
  rotation: required(number, 135),
  /** Absent means true. */
  rangeEnabled: yesNo,
  /** Absent means true. */
  majorEnabled: yesNo,
});

export type MeterIndicator = ValueOf<typeof meterIndicator>;

const meterIndicator = record({
  kind: required(oneOf('needle_line', 'needle_img', 'arc', 'scale_lines'), 'needle_line'),
  scaleIndex: required(number, 0),
  value: number,
  startValue: number,
  endValue: number,
  width: number,
  color: text,
  colorOpa: number,
  secondaryColor: text,
  secondaryColorOpa: number,
  widthMod: number,
  localGrad: yesNo,
  rMod: number,
  imageSrc: text,
  sizeEnabled: yesNo,
  sizeW: number,
  sizeH: number,
  /** The needle image's pivot. */
  posX: number,
  posY: number,
});

export type SpanItem = ValueOf<typeof spanItem>;

const spanItem = record({
  text: required(text, ''),
  color: text,
  opa: number,
  /** A typography reference. */
  font: text,
  /** Older projects; replaced by a typography reference when the project is opened. */
  fontSize: number,
  underline: yesNo,
  strikethrough: yesNo,
});

export type ListItem = ValueOf<typeof listItem>;

const listItemRecord = record({
  /** text, symbol, image or button; anything else reads as text. */
  type: required(text, 'text'),
  text: required(text, ''),
  symbol: text,
  imageSrc: text,
  imageW: number,
  imageH: number,
});

/** Older projects have plain texts. */
const listItem: typeof listItemRecord = (value, log) =>
  listItemRecord(typeof value === 'string' ? { type: 'text', text: value } : value, log);

export type TabPage = ValueOf<typeof tabPage>;

const tabPage = record({
  id: required(text, newId),
  name: required(text, ''),
  content: required(text, ''),
});

export type WinButton = ValueOf<typeof winButton>;

const winButton = record({
  id: required(text, newId),
  type: required(oneOf('SYMBOL', 'IMAGE'), 'SYMBOL'),
  symbol: text,
  imageSrc: text,
  width: required(number, 40),
  height: required(number, 40),
});

export type CanvasShape = ValueOf<typeof canvasShape>;
export type CanvasRect = Extract<CanvasShape, { type: 'RECT' }>;
export type CanvasArc = Extract<CanvasShape, { type: 'ARC' }>;
export type CanvasText = Extract<CanvasShape, { type: 'TEXT' }>;
export type CanvasImage = Extract<CanvasShape, { type: 'IMAGE' }>;
export type CanvasLine = Extract<CanvasShape, { type: 'LINE' }>;
export type CanvasPolygon = Extract<CanvasShape, { type: 'POLYGON' }>;

const points = required(listOf(point), []);

const canvasShape = variants(
  {
    id: required(text, newId),
    x: required(number, 0),
    y: required(number, 0),
    color: text,
    opacity: number,
  },
  {
    RECT: {
      w: number,
      h: number,
      radius: number,
      borderColor: text,
      borderWidth: number,
      gradDir: text,
      gradColor: text,
      gradMainStop: number,
      gradStop: number,
    },
    ARC: { arcRadius: number, startAngle: number, endAngle: number, arcWidth: number },
    TEXT: { text, maxWidth: number, fontSize: number, fontFamily: text },
    IMAGE: { w: number, h: number, imageSrc: text },
    LINE: { points, lineWidth: number, roundedEnd: yesNo },
    POLYGON: { points, borderColor: text, borderWidth: number },
  },
);

/** Children, events and translations know an entry by its position, so a wrong one leaves a gap. */
export const texts: Kind<readonly string[]> = listOf(text, '');
const rowsOfTexts = listOf(texts, []);

/** The lists that only some widget types have: cells, series, shapes and the like. */
export const widgetLists = {
  tableCells: rowsOfTexts,
  btnMatrixMap: rowsOfTexts,
  linePoints: listOf(point),
  chartSeries: listOf(chartSeries),
  chartAxes: listOf(chartAxis),
  chartCursors: listOf(chartCursor),
  meterScales: listOf(meterScale),
  meterIndicators: listOf(meterIndicator),
  spanItems: listOf(spanItem),
  dropdownOptions: texts,
  rollerOptions: texts,
  listItems: listOf(listItem),
  msgboxButtons: texts,
  tilePages: texts,
  menuItems: texts,
  animImgSrc: listOf(text),
  canvasShapes: listOf(canvasShape),
  keyboardTargetIds: listOf(text),
  winButtons: listOf(winButton),
  tabPages: listOf(tabPage),
};

export type WidgetLists = RecordOf<typeof widgetLists>;
