/*
 * Runs gradientEdit on a button and compares the style changes that remain. The helper builds a
 * StyleView, asks for the edit, applies it with view.edited and flattens the result to short
 * texts. The cases cover a gradient that is switched on under two LVGL versions and one that is
 * switched off with and without another to inherit.
 */
import { expect, test } from 'vitest';
import type { ColorGradient } from '../../controls/colors/color-gradient.ts';
import { editorProfileFor } from '../../preview/editor-profiles.ts';
import { gradientEdit } from './gradient-styles.ts';
import { type StyledWidget, StyleView } from './style-view.ts';

const place = { part: 'main', state: 'default' };
const blue = { property: 'bg_color', ...place, value: '#0000FF' };
/**
 * The button starts with a gradient of its own, so the tests can see it replaced or removed.
 */
const falling = { property: 'bg_grad_dir', ...place, value: 'VER' };
const gradient: ColorGradient = { dir: 'HOR', color: '#FFFFFF' };

/** The changes that a button has once the gradient is chosen. */
function chosen(choice: ColorGradient, widget: Partial<StyledWidget>, state = 'default') {
  // The fields of the widget argument are spread over these, so a test names only what differs.
  const button = {
    widgetType: 'lv_btn',
    versionId: 'v8.3.11',
    styleChanges: [blue, falling],
    resolution: 480,
  };
  // Only the viewed state changes with the argument; the button's own two changes stay in the
  // default state.
  const view = new StyleView({ ...button, ...widget }, { part: 'main', state });
  const { values, without } = gradientEdit(view, choice);
  return view.edited(values, without).map(({ property, value }) => `${property} ${value}`);
}

test('a gradient is stored with all that its LVGL knows of', () => {
  const stored = ['bg_color #0000FF', 'bg_grad_dir HOR', 'bg_grad_color #FFFFFF'];
  // The chosen gradient names no stops, so these two values are filled in on the way.
  const stops = ['bg_main_stop 0', 'bg_grad_stop 255'];
  expect(chosen(gradient, {})).toEqual([...stored, ...stops, 'bg_dither_mode NONE']);
  const { style: profileStyle } = editorProfileFor('v9.6.0');
  expect(chosen(gradient, { versionId: 'v9.6.0', profileStyle })).toEqual([...stored, ...stops]);
});

test('a gradient that is switched off leaves nothing behind, unless another one would show', () => {
  const off: ColorGradient = { ...gradient, dir: 'NONE' };
  // Nothing is inherited here, so VER is removed and no NONE is needed in its place.
  expect(chosen(off, {})).toEqual(['bg_color #0000FF']);
  // With VER in the base style, removing the button's own direction would let that one show, so
  // NONE is stored.
  expect(chosen(off, { baseStyleChanges: [falling] })).toContain('bg_grad_dir NONE');
  // The pressed state would take VER from the default state, so it needs a NONE of its own.
  expect(chosen(off, {}, 'pressed')).toContain('bg_grad_dir NONE');
});
