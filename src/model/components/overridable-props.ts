/*
 * Holds the table of widget properties that an instance may override and answers questions about
 * it. Both functions use the same lookup, so a property is overridable exactly when a row names it
 * together with the widget's type.
 */
import type { ContentProperty } from '../events/event-action.ts';
import { typesWithValue } from '../widgets/widget-catalogue.ts';

/** The only widget properties that an instance can change in its inner widgets. */
export const overridableProps: readonly {
  readonly property: string;
  /** What kind of content the value is. */
  readonly valueKind: ContentProperty;
  readonly types: readonly string[];
}[] = [
  {
    property: 'text',
    valueKind: 'text',
    types: ['lv_label', 'lv_btn', 'lv_checkbox', 'lv_textarea'],
  },
  {
    property: 'value',
    valueKind: 'value',
    types: typesWithValue,
  },
  { property: 'src', valueKind: 'image', types: ['lv_img'] },
  { property: 'selected', valueKind: 'selected', types: ['lv_dropdown', 'lv_roller'] },
];

export function isOverridableProp(type: string, property: string): boolean {
  return overridableValueKind(type, property) !== undefined;
}

/**
 * Property and type must match in the same row: text on an lv_label gives 'text', but text on an
 * lv_img gives undefined.
 */
export function overridableValueKind(type: string, property: string): ContentProperty | undefined {
  const row = overridableProps.find(
    (prop) => prop.property === property && prop.types.includes(type),
  );
  return row?.valueKind;
}
