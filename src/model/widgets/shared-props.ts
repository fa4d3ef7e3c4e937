import type { PropDef } from './widget-def.ts';

/** What happens to a text that is longer than its widget. */
export const longModes = ['WRAP', 'DOT', 'SCROLL', 'SCROLL_CIRCULAR', 'CLIP'] as const;

export const textAligns = ['LEFT', 'CENTER', 'RIGHT', 'AUTO'] as const;

export const scrollbarModeProp = {
  key: 'scrollbar_mode',
  label: 'properties.scrollbarMode',
  type: 'ENUM',
  defaultValue: 'OFF',
  options: ['OFF', 'ON', 'AUTO', 'ACTIVE'],
} as const satisfies PropDef;

export const imageFillModeProp = {
  key: 'fill_mode',
  label: 'properties.imageFillMode.label',
  type: 'ENUM',
  defaultValue: 'STRETCH',
  options: ['STRETCH', 'CENTER', 'TILE'],
} as const satisfies PropDef;

/** Keeps the literal types, by which the compiler knows keys and labels. */
export function imageProp<const Key extends string, const Label extends string>(
  key: Key,
  label: Label,
) {
  return {
    key,
    label,
    type: 'RESOURCE',
    resourceKind: 'image',
    defaultValue: '',
  } as const satisfies PropDef;
}
