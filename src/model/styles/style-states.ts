/*
 * Answers in which states a widget or one of its parts can be styled. The tables are asked from
 * the most exact to the most general: first the part, then the type, then a filter over all
 * states.
 */
import type { WidgetType } from '../widgets/widget-catalogue.ts';
import type { StylePart } from './style-parts.ts';

/**
 * The filtered answers keep this order.
 */
export const styleStates = [
  'default',
  'pressed',
  'checked',
  'focused',
  'disabled',
  'edited',
] as const;

export type StyleState = (typeof styleStates)[number];

/** The states in which a widget, or one part of it, can look different. */
export function getStyleStates(type: string, part?: string): readonly StyleState[] {
  // For the items of lv_chart neither table has an entry, so the filter decides: it drops checked,
  // whose list lacks the type, and keeps edited. A state without a list stays for every type.
  return (
    statesOfParts[`${type}:${part}`] ??
    statesOfTypes[type] ??
    styleStates.filter((state) => typesWithState[state]?.includes(type) ?? true)
  );
}

const statesOfParts: Readonly<Record<string, readonly StyleState[]>> = {
  'lv_menu:main': ['default'],
  'lv_menu:buttonBox': ['default', 'pressed', 'checked'],
  'lv_menu:items': ['default'],
  'lv_menu:title': ['default'],
  'lv_list:main': ['default', 'focused', 'disabled'],
  'lv_list:scrollbar': ['default'],
  'lv_list:item_btn': ['default', 'pressed', 'focused'],
  'lv_list:item_text': ['default'],
} satisfies Partial<Record<`${WidgetType}:${StylePart}`, readonly StyleState[]>>;

/**
 * An entry covers the parts too: the button of lv_msgbox gets just default.
 */
const statesOfTypes: Readonly<Record<string, readonly StyleState[]>> = {
  lv_msgbox: ['default'],
  lv_arclabel: ['default', 'disabled'],
} satisfies Partial<Record<WidgetType, readonly StyleState[]>>;

/** The states that only some types have. */
const typesWithState: Readonly<Partial<Record<StyleState, readonly string[]>>> = {
  checked: [
    'lv_btn',
    'lv_imgbtn',
    'lv_checkbox',
    'lv_switch',
    'lv_btnmatrix',
    'lv_keyboard',
    'lv_table',
    'lv_list',
    'lv_tabview',
    'lv_calendar',
  ],
  edited: [
    'lv_arc',
    'lv_slider',
    'lv_roller',
    'lv_dropdown',
    'lv_spinbox',
    'lv_textarea',
    'lv_colorwheel',
    'lv_chart',
  ],
} satisfies Partial<Record<StyleState, readonly WidgetType[]>>;
