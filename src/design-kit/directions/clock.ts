/*
 * Offers three layouts for a clock screen, each as a function from the display context to placed
 * regions plus an area left for the caller's own widgets. Each build takes its measures from a
 * frame with a status bar, works out the clock card's height, and returns undefined when the parts
 * don't fit. The regions carry example content, which also serves for measuring.
 */
import { floorToGrid } from '../metrics.ts';
import { clockCardHeight } from '../patterns/cards.ts';
import type { PatternParams } from '../patterns/pattern-definitions.ts';
import { measureText } from '../text/text-size.ts';
import { type DesignDirection, regionOf } from './direction.ts';
import { exampleReadings } from './example-content.ts';
import { bottomNavRegion, layoutFrame, ownArea, statusBarRegion } from './layout-frame.ts';

/**
 * Used both to measure the clock card and to fill it, so the height found belongs to the text
 * shown.
 */
const now = { time: '12:34', date: 'Wed, 22 Oct' };
const indoor: PatternParams['data_card'] = {
  title: 'Indoor',
  value: '22',
  unit: '°C',
  icon: 'home',
};
const [, humidity] = exampleReadings;

export const clockDirections: readonly DesignDirection[] = [
  {
    id: 'clock-cards',
    name: 'Clock over readings',
    idea: 'A wide clock card at the top, two small readings under it.',
    build(ctx) {
      const frame = layoutFrame(ctx, 'status');
      const { margin, gap, rowHeight, top, bottom, contentWidth } = frame;
      const clockHeight = clockCardHeight(ctx, now);
      const [y, h] = [top + clockHeight + gap, 2 * rowHeight];
      // Clock and readings must end above the bottom of the frame; the area for own widgets is not
      // part of this condition and gets what is left.
      if (y + h > bottom) return undefined;
      const w = floorToGrid((contentWidth - gap) / 2);
      // Takes the rest of the width instead of repeating w. Rounding down may make w a little
      // narrower than half, and this way the right edge still lines up with the clock card above.
      const right = { x: margin + w + gap, y, w: contentWidth - w - gap, h };
      const ownTop = y + h + gap;
      return {
        regions: [
          statusBarRegion(frame),
          regionOf(
            'clock_card',
            'clock',
            { x: margin, y: top, w: contentWidth, h: clockHeight },
            now,
          ),
          regionOf('data_card', 'reading', { x: margin, y, w, h }, indoor),
          regionOf('data_card', 'reading', right, humidity),
        ],
        own: ownArea(
          { x: margin, y: ownTop, w: contentWidth, h: bottom - ownTop },
          'Under the readings: e.g. a row of icon_buttons for scenes (night, away, alarm).',
          frame,
        ),
      };
    },
  },
  {
    id: 'clock-left',
    name: 'Clock beside readings',
    idea: 'The clock on the left half, readings stacked on the right half.',
    build(ctx) {
      const frame = layoutFrame(ctx, 'status');
      const { width, margin, gap, touch, rowHeight, top, contentWidth, contentHeight } = frame;
      const clockHeight = clockCardHeight(ctx, now);
      const half = floorToGrid((contentWidth - gap) / 2);
      const h = floorToGrid((contentHeight - gap) / 2);
      // The time can't be squeezed, so its real width in the display font decides whether half the
      // screen is enough.
      const timeWidth = measureText(ctx, now.time, 'Display').w;
      // Each reading needs two rows, the same height it has in the layout with cards below the
      // clock.
      if (clockHeight > contentHeight || h < 2 * rowHeight) return undefined;
      // The time needs a margin on both sides within its card, and half the content must be at
      // least four touch targets wide.
      if (timeWidth > half - 2 * margin || half < 4 * touch) return undefined;
      const clock = {
        x: margin,
        y: top + floorToGrid((contentHeight - clockHeight) / 2),
        w: half,
        h: clockHeight,
      };
      const x = margin + half + gap;
      // Reaches to the right margin, so the column takes up what rounding took from the left half.
      const w = width - margin - x;
      return {
        regions: [
          statusBarRegion(frame),
          regionOf('clock_card', 'clock', clock, now),
          regionOf('data_card', 'reading', { x, y: top, w, h }, indoor),
          regionOf('data_card', 'reading', { x, y: top + h + gap, w, h }, humidity),
        ],
        own: [],
      };
    },
  },
  {
    id: 'clock-minimal',
    name: 'Just the time',
    idea: 'A calm standby screen: the clock centred, quick-action buttons of your own, navigation at the bottom.',
    build(ctx) {
      const frame = layoutFrame(ctx, 'status');
      const { height, margin: x, gap, rowHeight, top, contentWidth: w } = frame;
      const h = clockCardHeight(ctx, now);
      // Counted from the display's full height: keeps one row for the navigation at the bottom,
      // and a margin above it.
      const end = height - rowHeight - x;
      // Only the clock has to fit. If less than a gap remains below it, the height passed on for
      // own widgets is negative.
      if (top + h > end) return undefined;
      const y = top + h + gap;
      return {
        regions: [
          statusBarRegion(frame),
          regionOf('clock_card', 'clock', { x, y: top, w, h }, { ...now, accent: 'info' }),
          bottomNavRegion(ctx, ['Home', 'Alarms', 'Settings']),
        ],
        own: ownArea(
          { x, y, w, h: end - y },
          'Under the clock: e.g. 3 icon_buttons with captions (alarm, light, scene) or the weather.',
          frame,
        ),
      };
    },
  },
];
