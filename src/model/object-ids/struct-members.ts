/*
 * Lists the pointers that a widget contributes to the generated struct. `structMembers` puts the
 * widget first and prefixes the names of its parts, which `partMembers` picks by widget type.
 * Names of menu pages come from `menuPageIdentifiers`, which is exported so that other code can
 * arrive at the same names.
 */
import { profileCapabilities } from '../lvgl/profiles.ts';
import { normalizeChartCursors } from '../widgets/chart-cursors.ts';
import { defaultMenuItems } from '../widgets/default-pages.ts';
import { propsOf } from '../widgets/props-of.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { pageIdentifiers } from './page-identifiers.ts';

/** A pointer in the generated struct of a screen or a component. */
export interface StructMember {
  readonly name: string;
  readonly type: 'lv_obj_t' | 'lv_chart_series_t' | 'lv_chart_cursor_t' | 'lv_meter_indicator_t';
}

/** What a widget adds to the struct: itself and those of its parts that code reaches directly. */
export function structMembers(widget: WidgetNode, versionId: string | undefined): StructMember[] {
  const parts = partMembers(widget, versionId);
  return [
    { name: widget.varName, type: 'lv_obj_t' },
    ...parts.map(({ name, type }) => ({ name: `${widget.varName}_${name}`, type })),
  ];
}

function partMembers(widget: WidgetNode, versionId: string | undefined): StructMember[] {
  const { type, chartSeries = [], chartCursors = [], meterIndicators = [] } = widget;
  if (type === 'lv_spinbox' && propsOf(widget, 'lv_spinbox').show_buttons) {
    return ['dec_btn', 'inc_btn'].map((name) => ({ name, type: 'lv_obj_t' }));
  }
  if (type === 'lv_menu') {
    return menuPageIdentifiers(widget).map((page) => ({ name: `${page}_page`, type: 'lv_obj_t' }));
  }
  if (type === 'lv_chart') {
    // Counts the cursors after normalizing, because it can drop some; a pointer for a dropped one
    // would have no object.
    const cursors = normalizeChartCursors(chartCursors, chartSeries.length, 1);
    return [
      ...numbered('ser', chartSeries.length, 'lv_chart_series_t'),
      ...numbered('cur', cursors.length, 'lv_chart_cursor_t'),
    ];
  }
  const { unsupportedWidgets } = profileCapabilities(versionId);
  if (type === 'lv_meter' && !unsupportedWidgets.includes(type)) {
    // A meter without indicators still gets one member, `indic0`.
    return numbered('indic', Math.max(1, meterIndicators.length), 'lv_meter_indicator_t');
  }
  return [];
}

function numbered(name: string, count: number, type: StructMember['type']): StructMember[] {
  return Array.from({ length: count }, (_, number) => ({ name: `${name}${number}`, type }));
}

/** The C names of a menu's pages, in the order of its items. */
export function menuPageIdentifiers({ menuItems = [] }: WidgetNode): string[] {
  // Blank items are dropped before naming, so they don't count in the index that tells equal names
  // apart. If nothing is left, the default items apply. Two items "Home" give `Home` and `Home_1`,
  // hence the members `w_Home_page` and `w_Home_1_page` for a menu `w`.
  const named = menuItems.map((item) => item.trim()).filter(Boolean);
  return pageIdentifiers(named.length > 0 ? named : defaultMenuItems);
}
