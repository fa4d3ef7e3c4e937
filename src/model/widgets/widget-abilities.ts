import type { ContentProperty } from '../events/event-action.ts';
import { typesWithValue, type WidgetType } from './widget-catalogue.ts';

/** Whether an event or a timer can set this content of such a widget. */
export function supportsContentChange(property: ContentProperty, type: string): boolean {
  return contentChangeTargets(property).some((target) => target === type);
}

export function supportsTextOrValue(type: string): boolean {
  return supportsContentChange('text', type) || supportsContentChange('value', type);
}

export function contentChangeTargets(property: ContentProperty): readonly WidgetType[] {
  return contentTargets[property];
}

/** Whether an event or a timer can do this to such a widget. */
export function supportsWidgetOperation(operation: string, type: string): boolean {
  return widgetOperationTargets(operation)?.some((target) => target === type) ?? true;
}

/** Absent: every type can do it. */
export function widgetOperationTargets(operation: string): readonly WidgetType[] | undefined {
  return operationTargets[operation];
}

const contentTargets: Readonly<Record<ContentProperty, readonly WidgetType[]>> = {
  text: ['lv_label', 'lv_btn', 'lv_checkbox', 'lv_textarea'],
  value: typesWithValue,
  image: ['lv_img'],
  selected: ['lv_dropdown', 'lv_roller', 'lv_tabview'],
};

const disableable: readonly WidgetType[] = [
  'lv_btn',
  'lv_imgbtn',
  'lv_btnmatrix',
  'lv_checkbox',
  'lv_switch',
  'lv_dropdown',
  'lv_roller',
  'lv_textarea',
  'lv_keyboard',
  'lv_slider',
  'lv_arc',
  'lv_spinbox',
];
const checkable: readonly WidgetType[] = ['lv_btn', 'lv_imgbtn', 'lv_checkbox', 'lv_switch'];

const operationTargets: Readonly<Record<string, readonly WidgetType[]>> = {
  enable: disableable,
  disable: disableable,
  check: checkable,
  uncheck: checkable,
  'toggle-checked': checkable,
  'increment-value': typesWithValue,
  'decrement-value': typesWithValue,
};
