/*
 * Checks the CSS that style changes of a widget's main part turn into, from plain colours to
 * borders, outlines and shadows. The tests feed `styleChangesToCss` with changes built by
 * `inState`, some with a state, theme values or an LVGL version as well. Those that compare with
 * `toEqual` also fail on a property too many, while `toMatchObject` looks just at the properties
 * named.
 */
import { expect, test } from 'vitest';
import type { StyleValue } from '../../../model/styles/style-change.ts';
import { styleChangesToCss } from './style-css.ts';

const inState = (state: string, values: Record<string, StyleValue>) =>
  Object.entries(values).map(([property, value]) => ({ property, value, part: 'main', state }));

// Opacities run up to 255, so 51 gives 0.2. An angle counts tenths of a degree and a zoom of 256
// is the natural size, so 450 and 512 give 45 degrees and twice the size. A font size beside a
// `text_font` yields no CSS at all.
test.each<[Record<string, StyleValue>, object]>([
  [{ bg_color: '#ff0000', bg_opa: 51 }, { backgroundColor: 'rgba(255, 0, 0, 0.2)' }],
  [
    { bg_color: '#000000', bg_grad_color: '#ffffff', bg_grad_dir: 'VER' },
    {
      backgroundColor: 'transparent',
      backgroundImage: 'linear-gradient(to bottom, #000000 0%, #ffffff 100%)',
      backgroundOrigin: 'border-box',
    },
  ],
  [
    { border_width: 2, border_side: 'TOP|LEFT' },
    {
      borderTopWidth: '2px',
      borderTopStyle: 'solid',
      borderRightWidth: '0px',
      borderBottomWidth: '0px',
      borderLeftWidth: '2px',
      borderLeftStyle: 'solid',
    },
  ],
  [{ radius: 32767 }, { borderRadius: '9999px' }],
  [
    { shadow_width: 10, shadow_ofs_y: 2, bg_opa: 0 },
    {
      boxShadow: [
        '0px 2px 4.2px 0px #000000',
        'inset 0 1px 0 rgba(0, 0, 0, 0.35)',
        'inset 0 -1px 0 rgba(0, 0, 0, 0.75)',
        'inset 1px 0 0 rgba(0, 0, 0, 0.55)',
        'inset -1px 0 0 rgba(0, 0, 0, 0.55)',
      ].join(', '),
    },
  ],
  [{ shadow_width: 0, shadow_color: '#ff0000' }, { boxShadow: 'none' }],
  [{ shadow_width: 10 }, { boxShadow: '0px 0px 4.2px 0px #000000' }],
  [{ font_size: 20, text_font: 'typo:Default' }, {}],
  [{ transform_angle: 450, transform_zoom: 512 }, { transform: 'rotate(45deg) scale(2)' }],
])('%j is drawn as %j', (values, css) => {
  expect(styleChangesToCss(inState('default', values))).toEqual(css);
});

test('the border of a single side is cut off straight, and does not run out in round corners', () => {
  const values = { border_width: 3, border_side: 'LEFT', border_color: '#ff0000', radius: 8 };
  // With no border at either end, the strip runs the full height. The real border keeps its width
  // but turns transparent, and the last layer holds the place of a background gradient, here
  // `none`.
  expect(styleChangesToCss(inState('default', values))).toMatchObject({
    borderLeftWidth: '3px',
    borderLeftColor: 'transparent',
    backgroundImage: 'linear-gradient(#ff0000, #ff0000), none',
    backgroundPosition: 'left center, var(--gradient-place, 0 0)',
    backgroundSize: '3px 100%, var(--gradient-size, auto)',
  });
});

test('the borders of two sides meet in a round corner', () => {
  const values = { border_width: 3, border_side: 'LEFT|TOP', border_color: '#ff0000', radius: 8 };
  // Each strip gives up one corner length and moves to its far end, which frees the top left for
  // the arc.
  const corner = 'min(8px, var(--corner-reach, 50%))';
  expect(styleChangesToCss(inState('default', values))).toMatchObject({
    backgroundPosition: 'top right, left bottom, top left, var(--gradient-place, 0 0)',
    backgroundSize:
      `calc(100% - 1 * ${corner}) 3px, 3px calc(100% - 1 * ${corner}), ` +
      `${corner} ${corner}, var(--gradient-size, auto)`,
  });
});

test.each([
  ['v8.3.11', {}, '3px', '-1px'],
  ['v8.3.11', { border_width: 1 }, '2px', '0px'],
  ['v9.6.0', { border_width: 1 }, '3px', '0px'],
  ['v9.6.0', { outline_pad: 2 }, '3px', '2px'],
])('an outline for LVGL %s with %j', (versionId, values, outlineWidth, outlineOffset) => {
  // Where the outline begins inside, the offset is 0 - 1 = -1px. A border covers that pixel, so
  // the width falls from 3px to 2px and the offset returns to 0px.
  const changes = inState('default', { outline_width: 3, ...values });
  const css = styleChangesToCss(changes, 'default', {}, versionId);
  expect(css).toMatchObject({ outlineWidth, outlineOffset });
});

test('a colour that is none never gets into the page', () => {
  const address = 'url(https://example.com/seen.png)';
  const values = { bg_color: address, text_color: 'red;position:fixed', border_color: address };
  // Searching the serialized result covers whichever property the text might land in.
  expect(JSON.stringify(styleChangesToCss(inState('default', values)))).not.toMatch(/url|fixed/);
});

test('a state changes what it sets and leaves the rest as by default', () => {
  const changes = [
    ...inState('default', { text_color: '#111111', radius: 4 }),
    ...inState('pressed', { text_color: '#222222' }),
  ];
  expect(styleChangesToCss(changes, 'pressed')).toEqual({ color: '#222222', borderRadius: '4px' });
});

test('a background keeps the theme’s opacity, even when that hides it, and its other colour', () => {
  const theme = { bg_color: '#ffffff', bg_opa: 0 };
  const draw = (values: Record<string, StyleValue>) =>
    styleChangesToCss(inState('default', values), 'default', theme);
  // The theme's opacity of 0 must survive a new colour, or the preview would show a background
  // that stays hidden.
  expect(draw({ bg_color: '#ff0000' })).toEqual({ backgroundColor: 'rgba(255, 0, 0, 0)' });
  expect(draw({ bg_opa: 255 })).toEqual({ backgroundColor: 'rgba(255, 255, 255, 1)' });
});

test('who changes one side of a shadow keeps the rest of the theme’s', () => {
  // The radius is here to be left out: it isn't among the companions of a shadow, so no
  // `borderRadius` may turn up.
  const theme = { shadow_width: 5, shadow_ofs_y: 2, shadow_color: '#9e9e9e', radius: 7 };
  expect(
    styleChangesToCss(inState('default', { shadow_color: '#ff0000' }), 'default', theme),
  ).toEqual({
    boxShadow: '0px 2px 2.1px -0.5px #ff0000',
  });
});
