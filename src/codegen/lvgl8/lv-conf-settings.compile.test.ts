/*
 * Compiles the generated C of a whole project with GCC while the lv_conf template is left empty,
 * and expects no message from the compiler.
 */
import { expect } from 'vitest';
import { createDefaultSystemSettings } from '../../model/project/system-settings.ts';
import { compilerMessages, testWithGcc } from '../../testing/compile-c.ts';
import { aProject } from '../../testing/records.ts';

testWithGcc("a project compiles without LVGL's template", () => {
  const systemSettings = { ...createDefaultSystemSettings(), ide: { defaultFont: 'unscii_16' } };
  expect(compilerMessages(aProject({ systemSettings }), { lvConfTemplate: '' })).toBe('');
});
