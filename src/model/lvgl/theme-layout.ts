import { oncePerRecord } from '../../base/once-per-record.ts';
import type { Box } from '../geometry/box.ts';
import type { StyleChange } from '../styles/style-change.ts';
import type { MeterIndicator } from '../widgets/widget-lists.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { isBorderSide } from '../styles/border-sides.ts';
import { profileThemeMetrics } from './profiles.ts';
import { resolveThemeStyle, themeMainNumber } from './theme-styles.ts';

// Where the content of a widget lies: by its own style, and by LVGL's default theme for the rest.

export interface Insets {
  readonly left: number;
  readonly right: number;
  readonly top: number;
  readonly bottom: number;
}

/** What padding leaves of a box for its content. */
export function insetBox({ x, y, w, h }: Box, { left, right, top, bottom }: Insets): Box {
  return {
    x: x + left,
    y: y + top,
    w: Math.max(0, w - left - right),
    h: Math.max(0, h - top - bottom),
  };
}

/** Knobs have their padding outside: it makes them larger. */
export function outsetBox({ x, y, w, h }: Box, { left, right, top, bottom }: Insets): Box {
  return {
    x: x - left,
    y: y - top,
    w: Math.max(1, w + left + right),
    h: Math.max(1, h + top + bottom),
  };
}

/** Padding and border of every side. */
export const contentInsets = oncePerRecord(
  (widget: WidgetNode, resolution: number, versionId: string | undefined): Insets => {
    const { type, styleChanges } = widget;
    const display = { resolution, versionId };
    const borderSide = profileThemeMetrics(versionId).hasRoomForUndrawnBorders
      ? undefined
      : (styleValue(styleChanges, 'main', 'default', 'border_side') ??
        resolveThemeStyle('border_side', { type, part: 'main', state: 'default' }, display));
    return insetsBy(
      styleChanges,
      (property) => themeMainNumber(type, property, display),
      borderSide,
    );
  },
);

/** Padding and border, with fixed values instead of the theme's for what isn't set. */
export function styleInsets(
  styleChanges: readonly StyleChange[] | undefined,
  defaults: { readonly pad: number; readonly borderWidth: number },
): Insets {
  return insetsBy(styleChanges, (property) =>
    property === 'border_width' ? defaults.borderWidth : defaults.pad,
  );
}

export interface MenuPageLayout {
  readonly insetLeft: number;
  readonly insetTop: number;
  readonly insetRight: number;
  readonly insetBottom: number;
  readonly sidebarWidth: number;
  /** From the menu's corner. */
  readonly page: Box;
}

/** An lv_menu has its sidebar on the left and the shown page in the rest. */
export function menuPageLayout(
  menu: WidgetNode,
  resolution: number,
  versionId: string | undefined,
): MenuPageLayout {
  const { left, top, right, bottom } = contentInsets(menu, resolution, versionId);
  const innerWidth = Math.max(0, menu.w - left - right);
  const sidebarWidth = Math.trunc((innerWidth * 30) / 100);
  return {
    insetLeft: left,
    insetTop: top,
    insetRight: right,
    insetBottom: bottom,
    sidebarWidth,
    page: {
      x: left + sidebarWidth,
      y: top,
      w: innerWidth - sidebarWidth,
      h: Math.max(0, menu.h - top - bottom),
    },
  };
}

/** The size of a needle's image. None where the image keeps its own. */
export function needleImageSize({
  sizeEnabled,
  sizeW,
  sizeH,
}: MeterIndicator): { width: number; height: number } | undefined {
  const width = Math.round(Number(sizeW ?? 0));
  const height = Math.round(Number(sizeH ?? 0));
  return sizeEnabled === true && width > 0 && height > 0 ? { width, height } : undefined;
}

/** The widget's own number for its main part, as long as it is in no special state. */
export function mainStyleNumber(
  styleChanges: readonly StyleChange[] | undefined,
  property: string,
): number | undefined {
  return styleNumber(styleChanges, 'main', 'default', property);
}

export function styleNumber(
  styleChanges: readonly StyleChange[] | undefined,
  part: string,
  state: string,
  property: string,
): number | undefined {
  const value = styleValue(styleChanges, part, state, property);
  if (value === undefined || typeof value === 'boolean') return undefined;
  const number = Number(value);
  return Number.isFinite(number) ? number : undefined;
}

export function styleValue(
  styleChanges: readonly StyleChange[] | undefined,
  part: string,
  state: string,
  property: string,
): StyleChange['value'] | undefined {
  return styleChanges?.find(
    (change) => change.part === part && change.state === state && change.property === property,
  )?.value;
}

function insetsBy(
  styleChanges: readonly StyleChange[] | undefined,
  defaultOf: (property: string) => number,
  borderSide?: unknown,
): Insets {
  const own = (property: string) => mainStyleNumber(styleChanges, property);
  const border = own('border_width') ?? defaultOf('border_width');
  const padAll = own('pad_all');
  const inset = (side: string) => {
    const pad = `pad_${side.toLowerCase()}`;
    return (own(pad) ?? padAll ?? defaultOf(pad)) + (isBorderSide(borderSide, side) ? border : 0);
  };
  return {
    left: inset('LEFT'),
    right: inset('RIGHT'),
    top: inset('TOP'),
    bottom: inset('BOTTOM'),
  };
}
