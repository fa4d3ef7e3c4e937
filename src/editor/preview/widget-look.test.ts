/*
 * Asks looks made by `aLook` for values and CSS, and compares these with exact results. Most cases
 * turn on precedence: a value set for the shown state comes first, then what the theme sets for
 * that state, then the widget's default. The second argument of `aLook` sets what a case depends
 * on, such as state, LVGL version or loaded images.
 */
import { expect, test } from 'vitest';
import { aLook } from '../../testing/draw-widget.tsx';
import { aWidget } from '../../testing/records.ts';

const indicator = (value: string, state = 'default') => ({
  property: 'bg_color',
  part: 'indicator',
  state,
  value,
});

test('a checked switch is blue, whatever colour it has when it is off, until its own state says more', () => {
  const off = indicator('#00ff00');
  const on = indicator('#ff0000', 'checked');
  // Gives the plain value and the CSS together, so that both ways of asking are held to the same
  // colour.
  const color = (styleChanges: (typeof off)[], state: string) => {
    const look = aLook(aWidget('lv_switch', { styleChanges }));
    const css = look.partCss('indicator', { state }).backgroundColor;
    expect(css).toMatch(/^rgba/);
    return [look.color('bg_color', 'indicator', state), css];
  };
  expect(color([off], 'checked')).toEqual(['#2196f3', 'rgba(33, 150, 243, 1)']);
  expect(color([off, on], 'checked')).toEqual(['#ff0000', 'rgba(255, 0, 0, 1)']);
  // The widget's own green is found when the switch is off, but with an alpha of 0 it isn't seen.
  expect(color([off, on], 'default')).toEqual(['#00ff00', 'rgba(0, 255, 0, 0)']);
});

test('a checked button has the theme’s colour over its own one, which counts by default', () => {
  const own = (property: string, value: string | number, state = 'default') => ({
    ...{ property, value, state, part: 'main' },
  });
  const white = [own('bg_color', '#ffffff'), own('text_color', '#000000'), own('radius', 4)];
  const css = (state: string, styleChanges = white) =>
    aLook(aWidget('lv_btn', { styleChanges }), { state }).ownCss();
  expect(css('default')).toMatchObject({ backgroundColor: 'rgba(255, 255, 255, 1)' });
  // The theme sets both colours for the checked state, so `ownCss` drops the default ones. It has
  // no checked radius, so that one stays.
  expect(css('checked')).toEqual({ borderRadius: '4px' });
  expect(css('checked', [...white, own('bg_color', '#0000ff', 'checked')])).toMatchObject({
    backgroundColor: 'rgba(0, 0, 255, 1)',
  });
});

test('parts that LVGL draws with another object look like that object', () => {
  const radius = (type: string, part: string, versionId: string) =>
    aLook(aWidget(type), { versionId }).number('radius', part);
  expect(radius('lv_spinbox', 'button', 'v8.3.11')).toBe(10);
  // A list's buttons are buttons in LVGL 9, but stand edge to edge.
  expect(radius('lv_list', 'item_btn', 'v9.6.0')).toBe(0);
});

test('a place inside a widget counts from its corner, also behind a border', () => {
  const styleChanges = [{ property: 'border_side', part: 'main', state: 'default', value: 'LEFT' }];
  const look = aLook(aWidget('lv_obj', { styleChanges }));
  // The theme's border of 2 is drawn on the left only: 10 − 2 gives 8, while the top stays at 10.
  expect(look.placed({ x: 10, y: 10, w: 5, h: 5 })).toMatchObject({ left: 8, top: 10 });
});

test('a background image is tinted and can be seen through, on the widget and on its parts', () => {
  const image = { url: 'data:,', fileUrl: 'data:,', w: 20, h: 10 };
  const imageOf = (part: string, own: Record<string, string | number>) => {
    const styleChanges = Object.entries({ bg_img_src: 'a.png', ...own }).map(
      ([property, value]) => ({ property, value, part, state: 'default' }),
    );
    const look = aLook(aWidget('lv_slider', { styleChanges }), {
      images: new Map([['a.png', image]]),
    });
    return look.backgroundImageCss(part)?.backgroundImage;
  };
  for (const part of ['main', 'knob']) {
    expect(imageOf(part, {})).toBe('url("data:,")');
    // An opacity of 51 out of 255 is a share of 0.2. Each channel keeps 0.8 of itself, and red
    // gains 0.2 through the last column of its row.
    expect(imageOf(part, { bg_img_recolor: '#FF0000', bg_img_recolor_opa: 51 })).toContain(
      "values='0.8 0 0 0 0.2 0 0.8 0 0 0 0 0 0.8 0 0 0 0 0 1 0'",
    );
    // Here only the alpha row changes, to 0.2.
    expect(imageOf(part, { bg_img_opa: 51 })).toContain(
      "values='1 0 0 0 0 0 1 0 0 0 0 0 1 0 0 0 0 0 0.2 0'",
    );
  }
});

test('LVGL 8 darkens what is pressed, and not its background image', () => {
  const styleChanges = [
    { property: 'bg_color', part: 'main', state: 'default', value: '#ffffff' },
    { property: 'bg_img_src', part: 'main', state: 'default', value: 'a.png' },
  ];
  // The image has to be loaded for this case. Without it, `filtered` would set a CSS filter for
  // LVGL 8 as well.
  const images = new Map([['a.png', { url: 'data:,', fileUrl: 'data:,', w: 20, h: 10 }]]);
  const pressed = (versionId: string) => {
    const look = aLook(aWidget('lv_btn', { styleChanges }), {
      versionId,
      images,
      state: 'pressed',
    });
    return look.filtered({ backgroundColor: 'rgba(255, 255, 255, 0.5)', color: '#ff0000' }, 'main');
  };
  // Each colour is darkened by itself, from 255 to 220, and keeps its alpha.
  expect(pressed('v8.3.11')).toEqual({
    backgroundColor: 'rgba(220, 220, 220, 0.5)',
    color: 'rgba(220, 0, 0, 1)',
  });
  // The same factor, 220 / 255 or about 0.863, is now a filter over the whole part, so the colours
  // stay as they were given.
  expect(pressed('v9.6.0')).toMatchObject({ color: '#ff0000', filter: 'brightness(0.863)' });
});
