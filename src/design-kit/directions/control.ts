/*
 * Offers three layouts for a screen that sets and runs something, with an oven as the example.
 * Each build starts from a frame with a title bar, places Stop and Start first by their lower
 * edge, and fills the space above them with settings, a ruler or a timer. A layout returns
 * undefined when its parts would collide or become too narrow, and what remains between them is
 * offered for own widgets.
 */
import type { Box } from '../../model/geometry/box.ts';
import { floorToGrid } from '../metrics.ts';
import type { PatternParams } from '../patterns/pattern-definitions.ts';
import { scaleRulerHeight } from '../patterns/scales.ts';
import { type DesignDirection, regionOf } from './direction.ts';
import { fitCount, layoutFrame, ownArea, titleBarRegion } from './layout-frame.ts';

const title = 'Oven';

/**
 * Order is priority: a low display shows only the first entries, so the last one goes first.
 */
const settings: PatternParams['param_panel']['items'] = [
  { label: 'Temperature', value: '180', unit: '°C', icon: 'power' },
  { label: 'Time', value: '25', unit: 'min', icon: 'refresh' },
  { label: 'Fan', value: '2' },
];

const setpoint: PatternParams['scale_ruler'] = {
  value: 180,
  min: 100,
  max: 250,
  major: 50,
  between: 4,
  unit: '°C',
  caption: 'Target temperature',
};

/**
 * Shared by all three layouts, so that Stop stays left of Start whichever one is picked.
 */
const actions = (box: Box) =>
  regionOf('button_row', 'actions', box, {
    buttons: [
      { label: 'Stop', icon: 'stop', kind: 'danger' },
      { label: 'Start', icon: 'play', kind: 'primary' },
    ],
  });

export const controlDirections: readonly DesignDirection[] = [
  {
    id: 'control-steppers',
    name: 'Steppers and buttons',
    idea: 'Rows with [-] value [+] for each setting, Stop / Start along the bottom.',
    build(ctx) {
      const frame = layoutFrame(ctx, 'title');
      const { margin: x, gap, touch, rowHeight, top, contentWidth: w } = frame;
      const buttonsTop = frame.bottom - touch;
      // Counts the rows that fit above the buttons with a gap kept free, and never more than the
      // three example settings.
      const rows = Math.min(3, fitCount(buttonsTop - gap - top, rowHeight, gap));
      // With a single row this would no longer be a panel of settings, so the layout is withdrawn.
      if (rows < 2) return undefined;
      // Gaps lie only between rows: three rows of 40 with gaps of 8 take 3 * 40 + 2 * 8 = 136.
      const rowsHeight = rows * rowHeight + (rows - 1) * gap;
      const y = top + rowsHeight + gap;
      return {
        regions: [
          titleBarRegion(frame, title),
          regionOf(
            'param_panel',
            'settings',
            { x, y: top, w, h: rowsHeight },
            { items: settings.slice(0, rows) },
          ),
          actions({ x, y: buttonsTop, w, h: touch }),
        ],
        own: ownArea(
          { x, y, w, h: buttonsTop - gap - y },
          'Between the settings and the buttons: e.g. a mode selector made of icon_buttons with captions.',
          frame,
        ),
      };
    },
  },
  {
    id: 'control-ruler',
    name: 'Big setpoint on a ruler',
    idea: 'One big value on a ruler (temperature, speed, volume) as the hero, Stop / Start along the bottom.',
    build(ctx) {
      const frame = layoutFrame(ctx, 'title');
      const { margin: x, gap, touch, top, contentWidth: w } = frame;
      const buttonsTop = frame.bottom - touch;
      const h = scaleRulerHeight(ctx, true);
      const y = top + h + gap;
      // y already includes the gap below the ruler, so equality still fits: the buttons then
      // follow directly, with no room for own widgets.
      if (y > buttonsTop) return undefined;
      return {
        regions: [
          titleBarRegion(frame, title),
          regionOf('scale_ruler', 'setpoint', { x, y: top, w, h }, setpoint),
          actions({ x, y: buttonsTop, w, h: touch }),
        ],
        own: ownArea(
          { x, y, w, h: buttonsTop - gap - y },
          'Between the ruler and the buttons: e.g. -10 / +10 icon_buttons or a timer badge.',
          frame,
        ),
      };
    },
  },
  {
    id: 'control-dial',
    name: 'Dial with a side panel',
    idea: 'A dial shows the current value on the left; the timer and the buttons sit in a column on the right.',
    build(ctx) {
      const frame = layoutFrame(ctx, 'title');
      const { width, margin, gap, touch, rowHeight, top } = frame;
      // The dial is square, so the smaller of the content height and half the content width sets
      // both its sides.
      const dial = floorToGrid(Math.min(frame.contentHeight, 0.5 * frame.contentWidth));
      const x = margin + dial + margin;
      const w = width - margin - x;
      const timerHeight = 2 * rowHeight;
      // The column on the right is as high as the dial and must hold the timer, a gap and the
      // buttons. It must also be four touch targets wide, as it holds two buttons side by side.
      if (dial < timerHeight + gap + touch || w < 4 * touch) return undefined;
      const temperature = { value: 180, min: 0, max: 250, unit: '°C', title };
      // Keeps the icon's name as a literal type; without it, TypeScript would widen it to string.
      const timer = { title: 'Timer', value: '25:00', icon: 'refresh' } as const;
      // Lines the buttons up with the dial's lower edge, not with the bottom of the frame. With
      // top 50, a dial of 200 and a touch height of 48 they start at 202 and end at 250, where the
      // dial ends.
      const buttonsTop = top + dial - touch;
      const y = top + timerHeight + gap;
      return {
        regions: [
          titleBarRegion(frame, title),
          regionOf('gauge', 'current value', { x: margin, y: top, w: dial, h: dial }, temperature),
          regionOf('data_card', 'timer', { x, y: top, w, h: timerHeight }, timer),
          actions({ x, y: buttonsTop, w, h: touch }),
        ],
        own: ownArea(
          { x, y, w, h: buttonsTop - gap - y },
          'Between the timer and the buttons: e.g. a row of mode icon_buttons (fan, grill, light).',
          frame,
        ),
      };
    },
  },
];
