/*
 * Runs the title bar pattern on a 480x272 display and checks its edits, its free room and its
 * error texts. That width falls in the regular class: margin 12, gap 8, touch 40, rowHeight 44.
 * The expected coordinates follow from these numbers, so a change to the metrics of that class
 * shows up here.
 */
import { expect, test } from 'vitest';
import { createDesignContext, largestFreeArea } from '../metrics.ts';
import { designThemes } from '../themes.ts';
import { titleBar } from './bars.ts';
import { runPattern } from './run-pattern.ts';

const [industrial] = designThemes;
if (!industrial) throw new Error('no theme');
const display = createDesignContext(480, 272, industrial);

test('a title bar is drawn with the same edits that a client could send', () => {
  const { ops, box, free } = runPattern(titleBar, display, { title: 'Setup', back: 'home' });
  expect(box).toEqual({ x: 0, y: 0, w: 480, h: 44 });
  expect(free).toEqual({ x: 12, y: 56, w: 456, h: 204 });
  expect(ops.map(({ tool, as }) => as ?? tool)).toEqual([
    'root',
    'widget_set_style',
    'back',
    'widget_set_style',
    'widget_set_events',
    'title',
    'widget_set_style',
  ]);
  // The title begins beside the back button, at 12 + 40 + 8 = 60, and takes the rest up to the
  // margin: 480 - 60 - 12 = 408.
  expect(ops[5]?.args).toEqual({
    type: 'lv_label',
    x: 60,
    y: 8,
    w: 408,
    h: 32,
    parentId: '$root',
    properties: { text: 'Setup' },
  });
});

// The bar's top less one gap is the limit: 228 - 8 - 56 = 164, where the margin of the display
// alone would allow 204.
test('the free room ends at what stands on the screen already', () => {
  const bottomBar = { x: 0, y: 228, w: 480, h: 44 };
  const { free } = runPattern(titleBar, display, { title: 'Home' }, {}, [bottomBar]);
  expect(free).toEqual({ x: 12, y: 56, w: 456, h: 164 });
});

test('the free room lies under a card, beside the dial that reaches further down', () => {
  const dial = { x: 12, y: 56, w: 204, h: 204 };
  const card = { x: 224, y: 56, w: 244, h: 88 };
  // The dial ends at x 216, so the room starts one gap later at 224; it runs from y 144 + 8 = 152
  // to 260.
  expect(largestFreeArea(display, card, [dial])).toEqual({ x: 224, y: 152, w: 244, h: 108 });
});

test('what a client can mend is told in words', () => {
  const run = (params: object, given = {}) => runPattern(titleBar, display, params, given);
  expect(() => run({})).toThrow(/^Invalid params for pattern title_bar: title: /);
  expect(() => run({ title: 'Home' }, { w: 481 })).toThrow(
    'The pattern box x=0, y=0, w=481, h=44 does not fit in the 480x272 display.',
  );
});
