/*
 * Adds up padding and border to find where the content of a widget begins, and splits the inside
 * of a menu into sidebar and page. The public functions differ in where unset values come from:
 * the theme for a given display and version, or fixed numbers. Both hand a lookup function to
 * `insetsBy`, which holds the order of precedence. The menu layout builds on the theme-based
 * insets.
 */
import { oncePerRecord } from '../../base/once-per-record.ts';
import type { Box } from '../geometry/box.ts';
import type { Insets } from '../geometry/insets.ts';
import { isBorderSide } from '../styles/border-sides.ts';
import type { StyleChange } from '../styles/style-change.ts';
import { mainStyleNumber, styleValue } from '../styles/style-value.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { profileThemeMetrics } from './profiles.ts';
import { resolveThemeStyle, themeMainNumber } from './theme-styles.ts';

// Where the content of a widget lies: by its own style, and by LVGL's default theme for the rest.

/** Padding and border of every side. */
export const contentInsets = oncePerRecord(
  (widget: WidgetNode, resolution: number, versionId: string | undefined): Insets => {
    const { type, styleChanges } = widget;
    const display = { resolution, versionId };
    // Undefined makes the border count on all four sides. Otherwise the widget's own `border_side`
    // goes before that of the theme.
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
  // Cut down to whole pixels. The page gets the remainder, so both together fill the inner width
  // exactly, and neither is negative because `innerWidth` isn't.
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

/**
 * `defaultOf` is asked only for what the widget leaves unset, and for padding only by the name of
 * a side, never for `pad_all`.
 */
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
    // With `??` a padding of 0 is kept as a value. A widget's `pad_all` beats what the theme has
    // for a single side: with `pad_all` 5, `pad_left` 2 and a border of 1, the left inset is 3 and
    // the others are 6.
    return (own(pad) ?? padAll ?? defaultOf(pad)) + (isBorderSide(borderSide, side) ? border : 0);
  };
  return {
    left: inset('LEFT'),
    right: inset('RIGHT'),
    top: inset('TOP'),
    bottom: inset('BOTTOM'),
  };
}
