/*
 * Three dashboard layouts stand here as data, each with a build function that turns a design
 * context into placed parts. A build takes its measures from layoutFrame, checks the height
 * between the top of the content and contentEnd, and gives undefined when its parts don't fit
 * there. Otherwise it returns the title bar, the content and the bottom navigation in drawing
 * order. The two layouts with reading cards share cardGrid, so their cards have the same height
 * and the same rule for the last column.
 */
import { floorToGrid } from '../metrics.ts';
import type { PatternParams } from '../patterns/pattern-definitions.ts';
import { type DesignDirection, type DirectionRegion, regionOf } from './direction.ts';
import { exampleReadings } from './example-content.ts';
import {
  bottomNavRegion,
  fitCount,
  type LayoutFrame,
  layoutFrame,
  ownArea,
  tileColumns,
  titleBarRegion,
} from './layout-frame.ts';

/**
 * The type ties this sample to the parameters of the progress_card part, so a change to that part
 * shows up here at compile time.
 */
const battery: PatternParams['progress_card'] = {
  title: 'Battery',
  value: 72,
  icon: 'battery',
  detail: '5 h left',
  status: 'success',
};

/**
 * Layouts cut this list from the front, so its order decides which tiles a small display shows.
 * With room for three tiles, only Living room, Lights and Fan remain.
 */
const devices: PatternParams['tile_grid']['tiles'] = [
  { label: 'Living room', icon: 'home', value: '22°C' },
  { label: 'Lights', icon: 'power', value: '60%' },
  { label: 'Fan', icon: 'refresh', state: 'off' },
  { label: 'Door', icon: 'bell', state: 'on' },
  { label: 'Garden', icon: 'charge', state: 'on' },
  { label: 'Garage', icon: 'warning', state: 'off' },
];

export const dashboardDirections: readonly DesignDirection[] = [
  {
    id: 'dashboard-cards',
    name: 'Card grid',
    idea: 'A grid of reading cards and a bottom navigation bar.',
    // Fills up to two rows with reading cards. The card height given to fitCount has to stay equal
    // to the one cardGrid uses, or the count of rows would no longer match what is placed.
    build(ctx) {
      const frame = layoutFrame(ctx, 'title');
      const { gap, rowHeight, top } = frame;
      const columns = tileColumns(ctx);
      // The height is measured from top to contentEnd, so cards stop before the space kept for the
      // navigation. The cap of two rows holds even on tall displays.
      const rows = Math.min(2, fitCount(contentEnd(frame) - top, 2 * rowHeight, gap));
      if (rows < 1) return undefined;
      // There are six readings, and slice simply returns fewer when asked for more. Two rows of
      // four columns ask for eight and get six, which leaves the last two places empty.
      const readings = exampleReadings.slice(0, rows * columns);
      return {
        regions: [
          titleBarRegion(frame, 'Overview'),
          ...cardGrid(frame, columns, top, readings),
          bottomNavRegion(ctx, ['Home', 'Stats', 'Settings']),
        ],
        own: [],
      };
    },
  },
  {
    id: 'dashboard-hero',
    name: 'Hero progress and small cards',
    idea: 'One wide progress card as the main figure (battery, tank, job), a row of small readings under it, navigation at the bottom.',
    // Stacks a wide card, one row of small cards and a free area. With top 52, rowHeight 40 and
    // gap 8, h is 80, the small cards start at 140 and end at 220, and the free area starts at
    // 228.
    build(ctx) {
      const frame = layoutFrame(ctx, 'title');
      const { margin: x, gap, rowHeight, top, contentWidth: w } = frame;
      const h = 2 * rowHeight;
      const cardsTop = top + h + gap;
      // Only the two card rows are required to fit. The free area below isn't part of this check,
      // so its height can come out as zero or less when the cards end close to contentEnd.
      if (cardsTop + h > contentEnd(frame)) return undefined;
      // There is one row of small cards, so the column count is also the number of readings. The
      // slice starts at the second reading: three columns show Humidity, Pressure and Power.
      const columns = tileColumns(ctx);
      const y = cardsTop + h + gap;
      return {
        regions: [
          titleBarRegion(frame, 'Overview'),
          regionOf('progress_card', 'main figure', { x, y: top, w, h }, battery),
          ...cardGrid(frame, columns, cardsTop, exampleReadings.slice(1, columns + 1)),
          bottomNavRegion(ctx, ['Home', 'History', 'Settings']),
        ],
        own: ownArea(
          { x, y, w, h: contentEnd(frame) - y },
          'Under the cards: e.g. a banner with the last event, or a slider row.',
          frame,
        ),
      };
    },
  },
  {
    id: 'dashboard-tiles',
    name: 'Device tiles',
    idea: 'Tappable tiles for rooms or devices with their state, and a bottom navigation bar.',
    // Hands the whole content height to a single tile_grid region, so here the part itself places
    // the tiles and this code only decides how many it gets.
    build(ctx) {
      const frame = layoutFrame(ctx, 'title');
      const { margin: x, gap, rowHeight, top: y, contentWidth: w } = frame;
      const h = contentEnd(frame) - y;
      // Rows that fit times columns gives the upper limit. One row of three columns keeps three
      // devices; anything above six keeps all six.
      const tiles = devices.slice(0, fitCount(h, 2 * rowHeight, gap) * tileColumns(ctx));
      // No row that fits means an empty slice, and the layout is then reported as not fitting
      // instead of showing an empty grid.
      if (tiles.length === 0) return undefined;
      return {
        regions: [
          titleBarRegion(frame, 'Home'),
          regionOf('tile_grid', 'devices', { x, y, w, h }, { tiles }),
          bottomNavRegion(ctx, ['Rooms', 'Scenes', 'Settings']),
        ],
        own: [],
      };
    },
  },
];

/** Above the navigation. */
function contentEnd({ height, rowHeight, margin }: LayoutFrame): number {
  // Keeps one row height and one margin free at the bottom: a height of 320 with rowHeight 40 and
  // margin 10 gives 270. The three builds take their lower limit from here, so a change moves
  // their fit checks and areas together.
  return height - rowHeight - margin;
}

/** The last card of a row reaches the margin. */
function cardGrid(
  { width, margin, gap, rowHeight, contentWidth }: LayoutFrame,
  columns: number,
  top: number,
  readings: readonly PatternParams['data_card'][],
): readonly DirectionRegion[] {
  // The gaps between the columns come off first, then the rest is shared and put on the grid. With
  // contentWidth 460, gap 8 and four columns, each share is (460 - 24) / 4 = 109 before rounding.
  const cardWidth = floorToGrid((contentWidth - gap * (columns - 1)) / columns);
  // Cards run row by row from the left. With three columns, index 4 lands in column 1 of row 1,
  // counted from zero.
  return readings.map((reading, index) => {
    const column = index % columns;
    const x = margin + column * (cardWidth + gap);
    const y = top + Math.floor(index / columns) * (2 * rowHeight + gap);
    // What the rounding leaves over goes to the last column. If 109 becomes 108 on a display 480
    // wide with margin 10, the last card starts at 358 and gets 480 - 10 - 358 = 112. A last row
    // that isn't full has no card in that column, so its cards keep the plain width.
    const w = column === columns - 1 ? width - margin - x : cardWidth;
    return regionOf('data_card', 'reading', { x, y, w, h: 2 * rowHeight }, reading);
  });
}
