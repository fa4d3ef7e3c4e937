import type { WidgetDef } from './widget-def.ts';

export const keyboard = {
  type: 'lv_keyboard',
  displayName: 'Keyboard',
  category: 'Table',
  defaultSize: { w: 320, h: 160 },
  props: [
    {
      key: 'mode',
      label: 'properties.keyboard.mode',
      type: 'ENUM',
      defaultValue: 'TEXT_LOWER',
      options: ['TEXT_LOWER', 'TEXT_UPPER', 'NUMBER', 'SPECIAL'],
    },
    { key: 'target_textarea', label: 'properties.keyboard.target', type: 'TEXT', defaultValue: '' },
    { key: 'popovers', label: 'properties.keyboard.popovers', type: 'BOOL', defaultValue: false },
    {
      key: 'ime_pinyin',
      label: 'properties.keyboard.imePinyin',
      type: 'BOOL',
      defaultValue: false,
    },
    {
      key: 'ime_pinyin_mode',
      label: 'properties.keyboard.imePinyinMode',
      type: 'ENUM',
      defaultValue: 'K26',
      options: ['K26', 'K9'],
      visibleWhen: (valueOf) => valueOf('ime_pinyin') === true,
    },
  ],
} as const satisfies WidgetDef;
