/*
 * Works out how many pixels of a widget's drawing lie outside its own box on each side, with words
 * for what sticks out and for a remedy other than more room. The widget's type picks a function
 * from a table; that function measures the reach, and a result without a positive side is dropped
 * at the end. Measurements come from the widget's own styles or else the theme's, through
 * partNumber. Sliders, arcs and colour wheels share one reading of the knob's padding, which also
 * ends their work early when the knob is transparent.
 */
import { ownValue } from '../../../base/own-value.ts';
import { boundsOf } from '../../../model/geometry/box.ts';
import type { Insets } from '../../../model/geometry/insets.ts';
import { outermostAngles, polarPoint } from '../../../model/geometry/polar-point.ts';
import { layoutScale } from '../../../model/geometry/scale-layout.ts';
import { profileCapabilities } from '../../../model/lvgl/profiles.ts';
import { chartAxesOf } from '../../../model/widgets/chart-axes.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { scaleSpecOf } from '../../../model/widgets/scale-spec.ts';
import type { WidgetType } from '../../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { estimateTextWidth, lineHeightFor } from '../../text/text-size.ts';
import { lineHeightOf, ownFont, partNumber } from './part-measures.ts';
import type { TextContext } from './text-context.ts';

/** What the device draws outside of a widget's box. */
export interface Overhang {
  readonly what: string;
  /** How far, in pixels. */
  readonly reach: Insets;
  /** What else than room around the widget would help. */
  readonly otherwise: string;
}

/** Absent when the widget stays within its box. */
export function overhangOf(widget: WidgetNode, context: TextContext): Overhang | undefined {
  const overhang = ownValue(overhangs, widget.type)?.(widget, context);
  // One positive side keeps the whole result, so the functions may return zeros, and a slider with
  // wide padding even negative numbers, without checking for them.
  return overhang && Object.values(overhang.reach).some((pixels) => pixels > 0)
    ? overhang
    : undefined;
}

type OverhangOf = (widget: WidgetNode, context: TextContext) => Overhang | undefined;

const overhangs: Readonly<Record<string, OverhangOf | undefined>> = {
  lv_arc: arcKnob,
  lv_chart: chartMarks,
  lv_colorwheel: colorwheelKnob,
  lv_led: ledGlow,
  lv_roller: rollerRows,
  lv_scale: scaleNumbers,
  lv_slider: sliderKnob,
} satisfies Partial<Record<WidgetType, OverhangOf>>;

/**
 * This works because knobPads returns nothing at bg_opa 0, so the overhang disappears along with
 * the knob.
 */
const withoutKnob = 'give its part "knob" the style bg_opa 0 when nobody is to move it';

/** At its two ends the knob stands half outside, wherever it is now. */
function sliderKnob(slider: WidgetNode, context: TextContext): Overhang | undefined {
  const { w, h } = slider;
  const knob = knobPads(slider, context);
  if (!knob) return undefined;
  // The knob is as thick as the slider's shorter side, plus its own padding. A slider of 200 by 10
  // with knob padding 6 and no padding of its own reaches 6 + 5 = 11 to the left and right, but
  // only 6 above and below.
  const half = Math.trunc(Math.min(w, h) / 2);
  const inset = (side: string) => partNumber(slider, 'main', `pad_${side}`, context);
  const reach =
    w >= h
      ? {
          ...knob,
          left: knob.left + half - inset('left'),
          right: knob.right + half - inset('right'),
        }
      : {
          ...knob,
          top: knob.top + half - inset('top'),
          bottom: knob.bottom + half - inset('bottom'),
        };
  return { what: 'its knob around its box', reach, otherwise: withoutKnob };
}

function arcKnob(arc: WidgetNode, context: TextContext): Overhang | undefined {
  const pads = knobPads(arc, context);
  if (!pads) return undefined;
  const { w, h } = arc;
  const inset = (side: string) => partNumber(arc, 'main', `pad_${side}`, context);
  const [left, top] = [inset('left'), inset('top')];
  // The circle fits the shorter side of what the padding leaves. It starts at the top left of that
  // area, so in a box that isn't square it isn't centred.
  const radius = Math.min(w - left - inset('right'), h - top - inset('bottom')) / 2;
  const half = Math.trunc(partNumber(arc, 'indicator', 'arc_width', context) / 2);
  // The knob's middle runs along the middle of the arc's stroke, hence the radius less half the
  // arc_width. It is tried at every angle from arcTurns, not just at the current value.
  const ends = arcTurns(arc).map((degrees) =>
    polarPoint(left + radius, top + radius, radius - half, degrees),
  );
  const [across, down] = [ends.map(({ x }) => x), ends.map(({ y }) => y)];
  const beyond = (pixels: number) => Math.max(0, Math.round(pixels));
  // In a box 100 wide without padding, arc_width 10 puts the knob's middle at most at x = 95. With
  // knob padding 5 it reaches 5 + 5 + 95 - 100 = 5 beyond the right edge.
  const reach = {
    left: beyond(half + pads.left - Math.min(...across)),
    right: beyond(half + pads.right + Math.max(...across) - w),
    top: beyond(half + pads.top - Math.min(...down)),
    bottom: beyond(half + pads.bottom + Math.max(...down) - h),
  };
  return { what: 'its knob around its box', reach, otherwise: withoutKnob };
}

function arcTurns(arc: WidgetNode): readonly number[] {
  const { start_angle: start, end_angle, rotation } = propsOf(arc, 'lv_arc');
  // An arc from 300 to 60 degrees passes through zero, so its end becomes 420 to keep the order.
  // Rotation is added afterwards, to both ends alike.
  const end = end_angle < start ? end_angle + 360 : end_angle;
  return outermostAngles(start + rotation, end + rotation);
}

function colorwheelKnob(wheel: WidgetNode, context: TextContext): Overhang | undefined {
  const pads = knobPads(wheel, context);
  if (!pads) return undefined;
  const { w, h } = wheel;
  const side = Math.min(w, h);
  // The wheel is a centred circle as wide as the shorter side, so half of the spare room absorbs
  // the padding. At 120 by 100 with padding 15, the knob reaches 15 - 10 = 5 sideways and 15 above
  // and below.
  const beyond = (pad: number, room: number) => Math.max(0, pad - Math.trunc(room / 2));
  const reach = {
    left: beyond(pads.left, w - side),
    right: beyond(pads.right, w - side),
    top: beyond(pads.top, h - side),
    bottom: beyond(pads.bottom, h - side),
  };
  return { what: 'its knob around its box', reach, otherwise: 'give its knob less padding' };
}

/** Further out its light is too faint to be missed. */
function ledGlow(led: WidgetNode, context: TextContext): Overhang | undefined {
  const number = (property: string) => partNumber(led, 'main', property, context);
  if (number('shadow_width') === 0 || number('shadow_opa') === 0) return undefined;
  // The width only decides whether there is a glow at all; how far it counts is the spread alone.
  const glow = number('shadow_spread');
  return {
    what: 'its glow around its box',
    reach: { left: glow, right: glow, top: glow, bottom: glow },
    otherwise: 'set its shadow_width to 0',
  };
}

/** A roller is as high as its visible rows, whatever height it was given. */
function rollerRows(roller: WidgetNode, context: TextContext): Overhang {
  const rows = Math.max(1, propsOf(roller, 'lv_roller').visible_row_count);
  // Every row counts one line space. Three rows with lines of 20, a space of 10 and a border of 1
  // make 3 * 30 + 2 = 92, which is 12 below a box of 80.
  const height =
    rows *
      (lineHeightOf(roller, context) + partNumber(roller, 'main', 'text_line_space', context)) +
    2 * partNumber(roller, 'main', 'border_width', context);
  return {
    what: `its ${rows} rows ${height}px high, below its box`,
    reach: { left: 0, right: 0, top: 0, bottom: Math.max(0, height - roller.h) },
    otherwise: 'lower its visible_row_count or its text_line_space',
  };
}

/** Numbers outside of a scale, and those that stand over the ends of a straight one. */
function scaleNumbers(scale: WidgetNode, context: TextContext): Overhang | undefined {
  const { w, h } = scale;
  const number = (part: string, property: string) => partNumber(scale, part, property, context);
  // The content starts at 0, 0, so labels come out relative to the widget's box and a negative
  // coordinate lies outside it. Only the labels are used, so the needle is left out.
  const { labels } = layoutScale(
    { ...scaleSpecOf(scale), needleEnable: false },
    {
      content: { x: 0, y: 0, w, h },
      borderWidth: number('main', 'border_width'),
      padLeft: number('main', 'pad_left'),
      padRight: number('main', 'pad_right'),
      padTop: number('main', 'pad_top'),
      padBottom: number('main', 'pad_bottom'),
      mainArcWidth: number('main', 'arc_width'),
      mainLineWidth: number('main', 'line_width'),
      majorLength: number('indicator', 'length'),
      majorWidth: number('indicator', 'line_width'),
      minorLength: number('items', 'length'),
    },
  );
  const { size } = ownFont(scale, context);
  const texts = labels.map(({ x, y, text, anchor, baseline }) => {
    const width = estimateTextWidth(text, size);
    // The anchor tells which point of the text x is: a centred number 20 wide at x = 5 starts at
    // -5.
    return {
      x: x - width * { start: 0, middle: 0.5, end: 1 }[anchor],
      y: y - size * { hanging: 0, middle: 0.5, 'text-after-edge': 1 }[baseline],
      w: width,
      h: size,
    };
  });
  // The box itself is among the bounds, so numbers that stay inside give zero and not a negative
  // reach.
  const drawn = boundsOf([{ x: 0, y: 0, w, h }, ...texts]);
  return {
    what: 'its numbers around its box',
    reach: {
      left: Math.round(-drawn.x),
      right: Math.round(drawn.x + drawn.w - w),
      top: Math.round(-drawn.y),
      bottom: Math.round(drawn.y + drawn.h - h),
    },
    otherwise: 'switch its label_show off',
  };
}

const labelGap = 5;
const labelSize = 14;

/** LVGL 8 draws the marks of a chart's axes around it. */
function chartMarks(chart: WidgetNode, { themeDisplay }: TextContext): Overhang | undefined {
  if (!profileCapabilities(themeDisplay.versionId).chartAxisTickAndZoom) return undefined;
  const reach = { left: 0, right: 0, top: 0, bottom: 0 };
  for (const axis of chartAxesOf(chart)) {
    const { axis: side, majorLen = 0, minorLen = 0, rangeMax } = axis;
    if (!axis.enableTick) continue;
    // Beside the chart a number takes its width, measured on the axis's rangeMax; above or below
    // it takes the height of a line.
    const labelRoom =
      side === 'left' || side === 'right'
        ? Math.ceil(estimateTextWidth(String(rangeMax), labelSize))
        : lineHeightFor(labelSize);
    // The number follows the major marks, so minor marks count only when they are longer than both
    // together. Lengths of 10 and 5 with a number 20 wide give 10 + 5 + 20 = 35.
    reach[side] = Math.max(minorLen, majorLen + (axis.enableLabel ? labelGap + labelRoom : 0));
  }
  return {
    what: 'the marks of its axes around its box',
    reach,
    otherwise: 'ask the user to switch the marks off in the properties panel',
  };
}

/** Absent when the knob can't be seen. */
function knobPads(widget: WidgetNode, context: TextContext): Insets | undefined {
  const number = (property: string) => partNumber(widget, 'knob', property, context);
  if (number('bg_opa') === 0) return undefined;
  return {
    left: number('pad_left'),
    right: number('pad_right'),
    top: number('pad_top'),
    bottom: number('pad_bottom'),
  };
}
