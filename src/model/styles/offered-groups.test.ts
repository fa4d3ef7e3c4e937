/*
 * Pins the split by tier and the order of the shared table: text comes before shadow although the
 * button's list has it after, and the slider's knob, which has no list, gets the fallback.
 */
import { expect, test } from 'vitest';
import { getStyleGroups } from './offered-groups.ts';

test.each([
  ['lv_btn', 'main', ['background', 'border', 'text', 'shadow', 'line', 'image'], []],
  ['lv_arc', 'main', ['background', 'shadow', 'padding'], ['arc']],
  ['lv_chart', 'main', ['background', 'border', 'shadow', 'line'], []],
  ['lv_dropdown', 'list', ['background', 'border', 'text', 'shadow', 'padding'], ['listSize']],
  ['lv_slider', 'knob', ['background', 'border', 'shadow'], []],
])('%s offers groups for its part %s, in the order of the editor', (type, part, p0, p1) => {
  const { p0Groups, p1Groups } = getStyleGroups(type, part);
  expect(p0Groups.map((group) => group.groupKey)).toEqual(p0);
  expect(p1Groups.map((group) => group.groupKey)).toEqual(p1);
});
