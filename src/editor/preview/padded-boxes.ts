import type { CSSProperties } from 'react';
import type { Box, Size } from '../../model/geometry/box.ts';
import { insetBox, type Insets } from '../../model/geometry/insets.ts';
import { profileThemeMetrics } from '../../model/lvgl/profiles.ts';
import { isBorderSide } from '../../model/styles/border-sides.ts';
import type { WidgetLook } from './widget-look.ts';

/** The place of an element whose parent has no border. */
export function boxCss({ x, y, w, h }: Box): CSSProperties {
  return { position: 'absolute', left: x, top: y, width: w, height: h, boxSizing: 'border-box' };
}

/** For borders that bend in round corners, which reach no further in a box of that size. */
export function cornerReach({ w, h }: Size): CSSProperties {
  return { '--corner-reach': `${Math.min(w, h) / 2}px` } as CSSProperties;
}

/** Where LVGL 9 puts something of some length into the middle of a room: middle upon middle. */
export function middleOf(room: number, length: number): number {
  return Math.trunc(room / 2) - Math.trunc(length / 2);
}

/** What a widget's border and padding leave. */
export function contentBox(look: WidgetLook): Box {
  const { w, h } = look.widget;
  return insetBox({ x: 0, y: 0, w, h }, contentInsets(look));
}

/** From the edges of the widget. There may be more than it has room for. */
export function contentInsets(look: WidgetLook): Insets {
  const pads = look.pads();
  const width = look.number('border_width');
  if (width === 0) return pads;
  const { left, right, top, bottom } = pads;
  const { hasRoomForUndrawnBorders: hasRoom } = profileThemeMetrics(look.context.versionId);
  const side = look.value('border_side');
  const border = (name: string) => (hasRoom || isBorderSide(side, name) ? width : 0);
  return {
    left: left + border('LEFT'),
    right: right + border('RIGHT'),
    top: top + border('TOP'),
    bottom: bottom + border('BOTTOM'),
  };
}

/** What lies around the letter that a cursor stands on. */
export function cursorInsets(look: WidgetLook): Insets {
  const insets = allInsets(isCursorFitted(look) ? look : look.with({ changes: [] }), 'cursor');
  const space = look.traits.spacesCursors ? look.number('text_letter_space') : 0;
  return {
    ...insets,
    left: insets.left + Math.trunc(space / 2),
    right: insets.right + Math.ceil(space / 2),
  };
}

/** Every LVGL fits a cursor to its style when the widget comes into a state that changes some. */
export function isCursorFitted({ traits, context }: WidgetLook): boolean {
  const { changes, state } = context;
  return (
    traits.fitsCursorsToStyle ||
    (state !== 'default' && changes.some((change) => change.state === state))
  );
}

/** Padding and border, whether that is drawn on all sides or not. */
export function allInsets(look: WidgetLook, part?: string): Insets {
  const { left, right, top, bottom } = look.pads(part);
  const border = look.number('border_width', part);
  return {
    left: left + border,
    right: right + border,
    top: top + border,
    bottom: bottom + border,
  };
}

/** How far LVGL draws beyond the edges of a widget, for the widget itself or for a part. */
export function drawnMargin(look: WidgetLook, part = 'main', state?: string): number {
  const number = (property: string) => look.number(property, part, state);
  const [shadow, outline] = [number('shadow_width'), number('outline_width')];
  const offset = Math.max(...['x', 'y'].map((axis) => Math.abs(number(`shadow_ofs_${axis}`))));
  const { left, top } = look.growth(part, state);
  const around = Math.max(
    shadow && Math.trunc(shadow / 2) + 1 + number('shadow_spread') + offset,
    outline && outline + number('outline_pad'),
  );
  return around + Math.max(0, left, top);
}
