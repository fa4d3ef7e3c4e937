import { contentChangeTargets, supportsContentChange } from '../widgets/widget-abilities.ts';
import type { ContentProperty } from './event-action.ts';

/** What a set-style action can change in every widget, in the order of the editor. */
export const generalChangeProps = [
  { key: 'visible', valueType: 'VISIBLE_RADIO' },
  { key: 'add_flag', valueType: 'FLAG_MULTI' },
  { key: 'clear_flag', valueType: 'FLAG_MULTI' },
  { key: 'add_state', valueType: 'STATE_SINGLE' },
  { key: 'clear_state', valueType: 'STATE_SINGLE' },
  { key: 'width', valueType: 'INT' },
  { key: 'height', valueType: 'INT' },
  { key: 'position', valueType: 'POSITION' },
] as const;

/** The object flags that the editors offer. */
export const widgetFlagNames = [
  'hidden',
  'clickable',
  'checkable',
  'scrollable',
  'snappable',
  'press_lock',
  'ignore_layout',
  'floating',
  'overflow_visible',
  'adv_hittest',
] as const;

/** What add_state and clear_state choose from; 'default' changes nothing. */
export const changeableStates = [
  'default',
  'pressed',
  'checked',
  'focused',
  'disabled',
  'edited',
] as const;

/** One kind of content that a set-style action can put into a widget. */
export interface ContentChangeProp {
  readonly key: ContentProperty;
  readonly valueType: 'TEXT' | 'INT' | 'IMAGE' | 'INDEX';
  readonly widgetTypes: readonly string[];
}

export const contentChangeProps: readonly ContentChangeProp[] = [
  { key: 'text', valueType: 'TEXT', widgetTypes: contentChangeTargets('text') },
  { key: 'value', valueType: 'INT', widgetTypes: contentChangeTargets('value') },
  { key: 'image', valueType: 'IMAGE', widgetTypes: contentChangeTargets('image') },
  { key: 'selected', valueType: 'INDEX', widgetTypes: contentChangeTargets('selected') },
];

export function getContentChangeProps(type?: string): readonly ContentChangeProp[] {
  return type ? contentChangeProps.filter((prop) => supportsContentChange(prop.key, type)) : [];
}

export function defaultContentValue({ valueType }: ContentChangeProp): string | number {
  return valueType === 'TEXT' || valueType === 'IMAGE' ? '' : 0;
}
