import { expect, test } from 'vitest';
import { supportsWidgetOperation } from './widget-abilities.ts';

test('every type can be shown and hidden, but only some can be checked', () => {
  expect(supportsWidgetOperation('show', 'lv_label')).toBe(true);
  expect(supportsWidgetOperation('check', 'lv_label')).toBe(false);
  expect(supportsWidgetOperation('check', 'lv_switch')).toBe(true);
});
