/*
 * Builds three settings screens: a list, a grid of tiles, and a list under a banner. Each build
 * takes the frame below the title bar, works out with fitCount how many of the example entries
 * have room, and shows that many from the start. With too few of them it returns undefined. None
 * of the three offers an own area.
 */
import type { PatternParams } from '../patterns/pattern-definitions.ts';
import { type DesignDirection, regionOf } from './direction.ts';
import { fitCount, layoutFrame, tileColumns, titleBarRegion } from './layout-frame.ts';

const title = 'Settings';

/**
 * Cut off from the end when space is short, so the last entries are the first to go on a low
 * display.
 */
const rows: PatternParams['settings_list']['items'] = [
  { label: 'Wi-Fi', icon: 'wifi', kind: 'switch' },
  { label: 'Bluetooth', icon: 'bluetooth', kind: 'switch' },
  { label: 'Language', icon: 'edit', kind: 'value', value: 'English' },
  { label: 'Brightness', icon: 'settings', kind: 'arrow' },
  { label: 'Sound', icon: 'volume', kind: 'arrow' },
  { label: 'About', icon: 'bell' },
];

const tiles: PatternParams['tile_grid']['tiles'] = [
  { label: 'Wi-Fi', icon: 'wifi', state: 'on' },
  { label: 'Bluetooth', icon: 'bluetooth', state: 'off' },
  { label: 'Sound', icon: 'volume', value: '60%' },
  { label: 'Display', icon: 'settings', value: 'Auto' },
  { label: 'Power', icon: 'power', state: 'on' },
  { label: 'Alerts', icon: 'bell', state: 'off' },
];

export const settingsDirections: readonly DesignDirection[] = [
  {
    id: 'settings-list',
    name: 'List with icons',
    idea: 'A list of rows with an icon tile on the left and a switch, a value or an arrow on the right.',
    build(ctx) {
      const frame = layoutFrame(ctx, 'title');
      const { margin: x, gap, rowHeight, top: y, contentWidth: w, contentHeight: h } = frame;
      // At 320x240: (188 + 4) / (36 + 4) = 4.8, so 4 rows, Wi-Fi to Brightness. A count above six
      // does no harm, as slice stops at the end.
      const items = rows.slice(0, fitCount(h, rowHeight, gap));
      if (items.length < 3) return undefined;
      return {
        regions: [
          titleBarRegion(frame, title),
          regionOf('settings_list', 'options', { x, y, w, h }, { items }),
        ],
        own: [],
      };
    },
  },
  {
    id: 'settings-tiles',
    name: 'Tiles',
    idea: 'Big tiles instead of rows: each setting is a tile with an icon and its state, tapped to open it.',
    build(ctx) {
      const frame = layoutFrame(ctx, 'title');
      const { margin: x, gap, rowHeight, top: y, contentWidth: w, contentHeight: h } = frame;
      // Rows of tiles times columns, with each tile two row heights high. At 320x240, (188 + 4) /
      // (72 + 4) gives 2 rows, and with 2 columns 4 tiles.
      const shown = tiles.slice(0, fitCount(h, 2 * rowHeight, gap) * tileColumns(ctx));
      if (shown.length === 0) return undefined;
      return {
        regions: [
          titleBarRegion(frame, title),
          regionOf('tile_grid', 'options', { x, y, w, h }, { tiles: shown }),
        ],
        own: [],
      };
    },
  },
  {
    id: 'settings-banner',
    name: 'Status first',
    idea: 'A colored status banner on top (update available, battery low), the list of options under it.',
    build(ctx) {
      const frame = layoutFrame(ctx, 'title');
      const { margin: x, gap, rowHeight, top, contentWidth: w } = frame;
      // The banner takes one row and a gap from the list. At 320x240 the list starts at 44 + 36 +
      // 4 = 84 and is 148 high, which holds 3 entries; two are enough here.
      const y = top + rowHeight + gap;
      const h = frame.bottom - y;
      const items = rows.slice(0, fitCount(h, rowHeight, gap));
      if (items.length < 2) return undefined;
      const news = { message: 'Update available', kind: 'info', icon: 'download' } as const;
      return {
        regions: [
          titleBarRegion(frame, title),
          regionOf('banner', 'status', { x, y: top, w, h: rowHeight }, news),
          regionOf('settings_list', 'options', { x, y, w, h }, { items }),
        ],
        own: [],
      };
    },
  },
];
