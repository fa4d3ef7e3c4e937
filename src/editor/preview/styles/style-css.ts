/*
 * Turns LVGL style values into React CSS properties. `styleChangesToCss` takes a widget's own
 * changes, adds the theme values that CSS draws together with them, and hands the result to
 * `styleValuesToCss`. That function merges the CSS of one helper for each group of properties, and
 * works for theme values just as well. Helpers return undefined for what isn't set, and the last
 * step drops those entries, so that the CSS can be laid over other styles without hiding them.
 */
import type { CSSProperties } from 'react';
import { isBorderSide } from '../../../model/styles/border-sides.ts';
import type { StyleChange } from '../../../model/styles/style-change.ts';
import { drawingTraitsOf } from '../drawing-traits.ts';
import { boxShadowCss } from './box-shadow.ts';
import { colorWithOpa, opaToUnit } from './css-colors.ts';
import { toNumber, toPx } from './numbers.ts';
import { borderCss } from './side-css.ts';
import { type StyleValues, styleValuesOf } from './style-values.ts';

/** A radius from here on makes a circle or a pill of any box. */
const circleRadius = 32767;

/**
 * What a widget's own changes of its main part add to the CSS of the theme. CSS draws some things
 * as one: who changes the width of a shadow keeps the theme's colour.
 */
export function styleChangesToCss(
  changes: readonly StyleChange[],
  state = 'default',
  theme: StyleValues = {},
  versionId?: string,
): CSSProperties {
  // The later spread wins, so the state overrides the default one property at a time.
  const own = {
    ...styleValuesOf(changes, 'main', 'default'),
    ...styleValuesOf(changes, 'main', state),
  };
  const properties = Object.keys(own);
  // Only the theme values that belong to a changed property come along. A changed `shadow_color`
  // brings the theme's `shadow_width` but not its `radius`. Two rules may pick the same entry,
  // which does no harm, as both take it from the same theme.
  const kept = drawnTogether
    .filter(([changed]) => properties.some((property) => changed.test(property)))
    .flatMap(([, companions]) =>
      Object.entries(theme).filter(([property]) => companions.test(property)),
    );
  return styleValuesToCss({ ...Object.fromEntries(kept), ...own }, versionId);
}

/** What is changed, and what the theme adds to it. */
const drawnTogether: readonly (readonly [changed: RegExp, companions: RegExp])[] = [
  [/^bg_/, /^bg_/],
  [/^(bg_opa|border_width)$/, /^shadow_/],
  [/^text_opa$/, /^text_color$/],
  [/^border_/, /^(border_|radius$)/],
  [/^outline_/, /^(outline|border)_/],
  [/^shadow_/, /^(shadow_|bg_opa$|border_)/],
];

/** CSS for the style values of any part. Images are drawn by the renderers. */
export function styleValuesToCss(values: StyleValues, versionId?: string): CSSProperties {
  // Worked out first because `straightSidesCss` has to repeat the gradient in its own
  // `backgroundImage`. Its result must also be spread after the background and the border, as it
  // replaces parts of both.
  const background = backgroundCss(values);
  const css = {
    ...background,
    ...borderValuesCss(values),
    ...straightSidesCss(values, background),
    ...outlineCss(values, versionId),
    ...textCss(values),
    ...spacingCss(values),
    ...transformCss(values),
    borderRadius: radiusCss(values.radius),
    boxShadow: boxShadowCss(values),
    opacity: whenSet(values.opa, opaToUnit),
    overflow: values.clip_corner === true ? 'hidden' : undefined,
  };
  // An undefined property would hide the same one of the styles below.
  return Object.fromEntries(Object.entries(css).filter(([, value]) => value !== undefined));
}

// Never the shorthand: React would drop an unchanged image when the colour beside it changes.
function backgroundCss(values: StyleValues): CSSProperties {
  const color = colorWithOpa(values.bg_color, values.bg_opa);
  const gradColor = colorWithOpa(values.bg_grad_color, values.bg_opa);
  const direction = gradientDirections.get(values.bg_grad_dir);
  if (!color) return {};
  // A gradient needs both a second colour and a known direction; otherwise the first colour fills
  // the box alone. Without a first colour there is no background, whatever the gradient says.
  if (!gradColor || !direction) return { backgroundColor: color };
  const start = `${color} ${stopPercent(values.bg_main_stop, 0)}%`;
  const end = `${gradColor} ${stopPercent(values.bg_grad_stop, 255)}%`;
  // A colour below would shine through a gradient that is partly transparent.
  return {
    backgroundColor: 'transparent',
    backgroundImage: `linear-gradient(${direction}, ${start}, ${end})`,
    // It runs through below the border.
    backgroundOrigin: 'border-box',
  };
}

const gradientDirections: ReadonlyMap<unknown, string> = new Map([
  ['VER', 'to bottom'],
  ['HOR', 'to right'],
]);

/**
 * Stops run from 0 to 255 along the gradient, so 51 is 20%. The fallbacks 0 and 255 spread it over
 * the whole box.
 */
function stopPercent(stop: unknown, fallback: number): number {
  return (toNumber(stop, fallback) / 255) * 100;
}

function borderValuesCss(values: StyleValues): CSSProperties {
  const { border_width: width, border_color: color, border_opa: opa, border_side: side } = values;
  // An opacity alone makes no border.
  if ([width, color, side].every((value) => value === undefined)) return {};
  return borderCss(side, { width: whenSet(width, toPx), color: colorWithOpa(color, opa) });
}

/**
 * Where only some sides have a border, LVGL cuts it off straight, and bends it where two of them
 * meet. In CSS it would run out in the round corners, so that it is painted over the background.
 */
function straightSidesCss(
  values: StyleValues,
  { backgroundImage = 'none' }: CSSProperties,
): CSSProperties | undefined {
  const { border_width: width, border_side: side, radius } = values;
  // Without a width or a radius there is nothing to bend, and a full border follows round corners
  // in CSS by itself. In these cases `borderValuesCss` stands as it is.
  if (!toNumber(width, 0) || !toNumber(radius, 0) || isBorderSide(side, 'FULL')) return undefined;
  const color = colorWithOpa(values.border_color, values.border_opa);
  if (!color) return undefined;
  const isDrawn = (place: string) => isBorderSide(side, place.toUpperCase());
  // The reach is the length that a corner takes from each side. It is capped, by half the box
  // unless `--corner-reach` says otherwise, since a circle's radius of 9999px would leave nothing
  // of the strips.
  const [thickness, reach] = [toPx(width), `min(${radiusCss(radius)}, var(--corner-reach, 50%))`];
  // One straight side, shortened by the reach at each end where it meets another border. With
  // borders at the top and left, the top strip has one bent end, so it is `calc(100% - 1 * reach)`
  // long and sits at `top right`. With none or two bent ends it is centred.
  const strip = (place: string, ends: readonly string[], isLevel: boolean) => {
    const bent = ends.filter(isDrawn);
    const length = bent.length > 0 ? `calc(100% - ${bent.length} * ${reach})` : '100%';
    const free = bent.length === 1 ? ends.find((end) => !isDrawn(end)) : 'center';
    return {
      image: `linear-gradient(${color}, ${color})`,
      place: `${place} ${free}`,
      size: isLevel ? `${length} ${thickness}` : `${thickness} ${length}`,
    };
  };
  // The arc between two sides. The circle's centre lies in the opposite corner of the tile, so for
  // `top left` it is at `bottom right` and the radius equals the reach. It stays transparent up to
  // the border's thickness before the edge, and the 0.5px on either side smooths the change.
  const corner = (level: string, upright: string) => {
    const centre = [level, upright].map((place) => oppositePlaces.get(place)).join(' ');
    const inside = `transparent calc(100% - ${thickness} - 0.5px)`;
    const border = `${color} calc(100% - ${thickness} + 0.5px)`;
    return {
      image: `radial-gradient(circle farthest-side at ${centre}, ${inside}, ${border})`,
      place: `${level} ${upright}`,
      size: `${reach} ${reach}`,
    };
  };
  const levels = levelPlaces.filter(isDrawn);
  const uprights = uprightPlaces.filter(isDrawn);
  // CSS paints the first layer on top, so the background's own gradient comes last. Images, places
  // and sizes are matched by position, which is why all three lists below are built from this one.
  const layers = [
    ...levels.map((place) => strip(place, uprightPlaces, true)),
    ...uprights.map((place) => strip(place, levelPlaces, false)),
    ...levels.flatMap((level) => uprights.map((upright) => corner(level, upright))),
    {
      image: backgroundImage,
      place: 'var(--gradient-place, 0 0)',
      size: 'var(--gradient-size, auto)',
    },
  ];
  // The transparent border keeps its room in the layout, while the strips are painted where it
  // lies. That needs `border-box` as the origin.
  return {
    ...borderCss(side, { width: thickness, color: 'transparent' }),
    backgroundImage: layers.map(({ image }) => image).join(', '),
    backgroundPosition: layers.map(({ place }) => place).join(', '),
    backgroundSize: layers.map(({ size }) => size).join(', '),
    backgroundRepeat: 'no-repeat',
    backgroundOrigin: 'border-box',
  };
}

/**
 * Level sides end at the upright ones and the other way round, so each list also serves as the
 * ends for the other's strips.
 */
const levelPlaces = ['top', 'bottom'];
const uprightPlaces = ['left', 'right'];

const oppositePlaces: ReadonlyMap<string, string> = new Map([
  ['top', 'bottom'],
  ['bottom', 'top'],
  ['left', 'right'],
  ['right', 'left'],
]);

function radiusCss(radius: unknown): string | undefined {
  return whenSet(radius, (value) => (toNumber(value, 0) >= circleRadius ? '9999px' : toPx(value)));
}

function outlineCss(values: StyleValues, versionId?: string): CSSProperties {
  const { outline_width: width, outline_color: color, outline_opa: opa, outline_pad: pad } = values;
  // Padding or opacity alone draws no outline.
  if ((width ?? color) === undefined) return {};
  const inside = drawingTraitsOf(versionId).outlinesBeginInside ? 1 : 0;
  // There the border is drawn over it.
  const hidden = toNumber(pad, 0) === 0 && toNumber(values.border_width, 0) > 0 ? inside : 0;
  // The width can't fall below 0, even if the border covers the whole outline. The offset grows by
  // what was hidden, so that the outer edge stays where it was.
  return {
    outlineWidth: whenSet(width, (pixels) => toPx(Math.max(0, toNumber(pixels, 0) - hidden))),
    outlineColor: colorWithOpa(color, opa),
    outlineStyle: 'solid',
    outlineOffset: toPx(toNumber(pad, 0) - inside + hidden),
  };
}

function textCss(values: StyleValues): CSSProperties {
  return {
    color: colorWithOpa(values.text_color, values.text_opa),
    // A typography brings its own size.
    fontSize: values.text_font ? undefined : whenSet(values.font_size, toPx),
    textAlign: textAligns.get(values.text_align),
    letterSpacing: whenSet(values.text_letter_space, toPx),
    ...whenSet(values.text_line_space, (space) => ({ '--line-space': toPx(space) })),
    textDecoration: textDecorations.get(values.text_decor),
  };
}

const textAligns: ReadonlyMap<unknown, CSSProperties['textAlign']> = new Map([
  ['AUTO', 'start'],
  ['LEFT', 'left'],
  ['CENTER', 'center'],
  ['RIGHT', 'right'],
]);

const textDecorations: ReadonlyMap<unknown, string> = new Map([
  ['UNDERLINE', 'underline'],
  ['STRIKETHROUGH', 'line-through'],
  ['NONE', 'none'],
]);

function spacingCss(values: StyleValues): CSSProperties {
  return {
    paddingTop: whenSet(values.pad_top, toPx),
    paddingBottom: whenSet(values.pad_bottom, toPx),
    paddingLeft: whenSet(values.pad_left, toPx),
    paddingRight: whenSet(values.pad_right, toPx),
    rowGap: whenSet(values.pad_row, toPx),
    columnGap: whenSet(values.pad_column, toPx),
  };
}

function transformCss(values: StyleValues): CSSProperties {
  const { transform_pivot_x: pivotX, transform_pivot_y: pivotY } = values;
  const { translate_x: x, translate_y: y, transform_angle: angle, transform_zoom: zoom } = values;
  // CSS applies the functions from right to left: the box is scaled, then turned, then moved. With
  // `translate` further back, the shift would be turned and scaled too.
  const steps = [
    (x ?? y) === undefined ? undefined : `translate(${toPx(x)}, ${toPx(y)})`,
    whenSet(angle, (tenths) => `rotate(${toNumber(tenths, 0) / 10}deg)`),
    whenSet(zoom, (factor) => `scale(${toNumber(factor, 256) / 256})`),
  ].filter((step) => step !== undefined);
  return {
    transformOrigin:
      (pivotX ?? pivotY) === undefined ? undefined : `${toPx(pivotX)} ${toPx(pivotY)}`,
    transform: steps.length > 0 ? steps.join(' ') : undefined,
  };
}

/**
 * Tests for undefined and not for falsy values, so that a 0 still becomes CSS and can override a
 * style below.
 */
function whenSet<Css>(value: unknown, convert: (value: unknown) => Css): Css | undefined {
  return value === undefined ? undefined : convert(value);
}
