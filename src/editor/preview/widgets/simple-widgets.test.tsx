/*
 * Draws single widgets to HTML and looks for pieces of it: colours, places, texts and SVG
 * attributes. Most checks compare plain strings, so the order of CSS properties and attributes in
 * the output matters, as does its rounding.
 */
import { expect, test } from 'vitest';
import { defaultImageSettings } from '../../../model/resources/image-settings.ts';
import { drawWidget } from '../../../testing/draw-widget.tsx';
import { aWidget } from '../../../testing/records.ts';

/**
 * A style change for the normal state of the main part; a test spreads it to choose another state.
 */
const own = (property: string, value: string | number) => ({
  property,
  value,
  part: 'main',
  state: 'default',
});

test('a button is blue with white text, and what its style sets goes over that', () => {
  const html = drawWidget(aWidget('lv_btn', { properties: { text: 'Go <1>' } }));
  expect(html).toContain('background-color:rgba(33, 150, 243, 1)');
  // The semicolon in front keeps `background-color` from matching.
  expect(html).toContain(';color:rgba(255, 255, 255, 1)');
  expect(html).toContain('Go &lt;1&gt;');

  // An opacity of 0 keeps the blue and only sets its alpha to 0.
  const styleChanges = [own('bg_opa', 0), own('text_color', '#123456')];
  const styled = drawWidget(aWidget('lv_btn', { styleChanges }));
  expect(styled).toContain('background-color:rgba(33, 150, 243, 0)');
  expect(styled).toContain(';color:#123456');
});

test.each([{}, { text_mode: 'DOT' }])('no state moves the label of a button with %j', (mode) => {
  const styleChanges = [
    own('text_align', 'RIGHT'),
    { ...own('text_align', 'LEFT'), state: 'pressed' },
  ];
  const button = aWidget('lv_btn', { properties: { text: 'Go', ...mode }, styleChanges });
  // Finds the alignment in the tag right before the label's own `div`, since `[^<]*>` can't run
  // into another tag.
  const label = /text-align:\w+(?=[^<]*><div style="white-space)/;
  expect(label.exec(drawWidget(button, { state: 'pressed' }))?.[0]).toBe('text-align:right');
});

// The knob moves by 30 px, which is the width less the height. The checked state alone moves it
// too, without the property.
test.each([
  ['off', {}, 'default', 'left:3px'],
  ['on', { checked: true }, 'default', 'left:33px'],
  ['shown as checked', {}, 'checked', 'left:33px'],
])('the knob of a switch that is %s', (_, properties, state, place) => {
  const html = drawWidget(aWidget('lv_switch', { w: 60, h: 30, properties }), { state });
  expect(html).toContain(`${place};top:3px;width:25px;height:24px`);
});

// Only typed text turns into bullets; a placeholder stays readable in password mode and has its
// own grey.
test.each([
  [{ text: 'abc', password_mode: 'ON' }, '>•••<'],
  [{ text: '', placeholder: 'Name', password_mode: 'ON' }, ';color:#bdbdbd'],
  [{ text: '', placeholder: 'Name', password_mode: 'ON' }, '>Name<'],
])('a text area with %j shows %s', (properties, shown) => {
  expect(drawWidget(aWidget('lv_textarea', { properties }))).toContain(shown);
});

test('a LED has shades of one colour, as dark as its style and its brightness say', () => {
  const properties = { color: '#00ff00', brightness: 80 };
  const html = drawWidget(aWidget('lv_led', { properties }));
  expect(html).toContain('background-color:rgba(0, 80, 0, 1)');
  expect(html).toContain('box-shadow:none');

  // The style's blue counts only by how dark it is: no blue shows up, but the green falls from 80
  // to 10.
  const styleChanges = [own('bg_color', '#0000ff')];
  const blue = drawWidget(aWidget('lv_led', { properties, styleChanges }));
  expect(blue).toContain('background-color:rgba(0, 10, 0, 1)');
});

// Pairs that aren't two numbers are dropped, such as `x,4` and the empty one behind the last
// semicolon. With fewer than two points left, the line is the diagonal of the widget. Upside down,
// y counts from the lower edge: 9 becomes 40 - 9 = 31.
test.each([
  [
    'its points',
    {
      linePoints: [
        { x: 1, y: 2 },
        { x: 3, y: 4 },
      ],
    },
    [1, 2, 3, 4],
  ],
  ['its points as text', { properties: { points: ' 1, 2; x,4 ;5,6;' } }, [1, 2, 5, 6]],
  ['its diagonal, having one point', { properties: { points: '5,5;6' } }, [0, 0, 100, 40]],
  ['its points upside down', { properties: { points: '0,0;9,9', y_invert: true } }, [0, 40, 9, 31]],
])('a line runs through %s', (_, fields, [x1, y1, x2, y2]) => {
  const piece = `<line x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}"`;
  expect(drawWidget(aWidget('lv_line', fields))).toContain(piece);
});

// A zoom of 512 doubles the size, as 256 is the natural one. Without a loaded image, a text takes
// its place.
test('only an image without a palette is turned and zoomed', () => {
  const image = aWidget('lv_img', { properties: { src: 'a.png', angle: 30, zoom: 512 } });
  const loaded = { url: 'data:,', fileUrl: 'data:,', w: 8, h: 8 };
  const draw = (colorFormat: 'TRUE_COLOR' | 'INDEXED_8BIT') =>
    drawWidget(image, {
      images: new Map([['a.png', loaded]]),
      imageSettings: new Map([['a.png', { ...defaultImageSettings, colorFormat }]]),
    });
  expect(draw('TRUE_COLOR')).toContain('scale(2) rotate(30deg)');
  expect(draw('INDEXED_8BIT')).not.toContain('rotate');
  expect(drawWidget(image)).toContain('Image');
});

// Only v8.3.11 with a pivot of 0 moves the image, by one pixel to the left and up.
test.each([
  ['v8.3.11', 0, 'left:49px;top:49px'],
  ['v8.3.11', 10, 'left:50px;top:50px'],
  ['v9.6.0', 0, 'left:50px;top:50px'],
])(
  'in LVGL %s an image that turns %i px beside its middle lies at %s',
  (versionId, pivot, place) => {
    const properties = { src: 'a.png', angle: 90, pivot_x: pivot };
    const image = aWidget('lv_img', { x: 50, y: 50, w: 20, h: 20, properties });
    const images = new Map([['a.png', { url: 'data:,', fileUrl: 'data:,', w: 20, h: 20 }]]);
    expect(drawWidget(image, { images, versionId })).toContain(place);
  },
);

test('a spinner turns at a speed that one can see, with a gap that stays', () => {
  const properties = { arc_length: 400, speed: 20 };
  const html = drawWidget(aWidget('lv_spinner', { w: 100, h: 100, properties }));
  const [, dash, gap] = /stroke-dasharray="(\S+) (\S+)"/.exec(html) ?? [];
  // An arc of 400 degrees would close the ring. It stops at 350, which leaves a gap of 10, and 350
  // / 10 is 35. The speed of 20 is likewise raised to 100 ms.
  expect(Number(dash) / Number(gap)).toBeCloseTo(35);
  expect(html).toContain('dur="100ms"');
});
