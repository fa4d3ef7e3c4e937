/*
 * Takes the C code blocks out of the shipped design recipes and compiles each within a project
 * that has the widgets listed here. Any compiler message fails the test.
 */
import { readFileSync } from 'node:fs';
import { expect } from 'vitest';
import { compilerMessages, testWithGcc } from '../testing/compile-c.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';

const shippedText = (name: string) => readFileSync(`shipped/mcp/${name}`, 'utf8');

testWithGcc('the handlers compile', () => {
  // With the s flag the dot crosses line breaks, and the lazy group ends at the first closing
  // fence.
  const handlers = [
    ...shippedText('resources/design-recipes.md').matchAll(/^```c\n(.*?)^```/gms),
  ].map(([, content = '']) => content);
  // Without this, a pattern that matched nothing would let the loop below pass with no code
  // compiled.
  expect(handlers).toHaveLength(2);
  const widgets = [
    aWidget('lv_btn', { id: 'minus', varName: 'ui_minus' }),
    aWidget('lv_btn', { id: 'plus', varName: 'ui_plus' }),
    aWidget('lv_label', { id: 'temp', varName: 'ui_temp' }),
    aWidget('lv_roller', { id: 'recipe', varName: 'ui_recipe' }),
    aWidget('lv_btnmatrix', { id: 'modes', varName: 'ui_modes' }),
    aWidget('lv_table', { id: 'steps', varName: 'ui_steps' }),
    aWidget('lv_chart', { id: 'history', varName: 'ui_history' }),
  ];
  const project = aProject({ screens: [aScreen({ id: 'screen', name: 'screen', widgets })] });
  // Each block is compiled alone, so none may lean on a declaration in the other.
  for (const content of handlers) {
    const customFiles = [{ relativePath: 'custom/own.c', content }];
    expect(compilerMessages(project, { customFiles })).toBe('');
  }
});
