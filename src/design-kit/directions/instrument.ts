/*
 * Three layouts built around square gauges, with sample content shared between them. Each build
 * sizes its dial first, from the content height or a share of the width, whichever is smaller, and
 * gives the rest to the other parts. If what remains, or the dial itself, is under a minimum
 * counted in touch sizes or row heights, the build returns undefined. Parts at the right are
 * placed from the right margin, so grid rounding never shifts their outer edge.
 */
import { centerOffset, floorToGrid } from '../metrics.ts';
import { type DesignDirection, regionOf } from './direction.ts';
import { exampleReadings } from './example-content.ts';
import { layoutFrame, ownArea, titleBarRegion } from './layout-frame.ts';

const speed = { value: 72, min: 0, max: 120, unit: 'km/h', title: 'Speed' };
/**
 * Takes over only min from the speed sample; value, max, unit and title are replaced.
 */
const engineSpeed = { ...speed, value: 3.2, max: 8, unit: 'x1000', title: 'RPM' };
/**
 * Takes the first two sample readings, Temperature and Humidity, so reordering that list changes
 * what these layouts show.
 */
const [temperature, humidity] = exampleReadings;

const title = 'Engine';

export const instrumentDirections: readonly DesignDirection[] = [
  {
    id: 'instrument-dial-left',
    name: 'Dial and readings',
    idea: 'One large dial on the left, two readings stacked on the right.',
    build(ctx) {
      const frame = layoutFrame(ctx, 'title');
      const { width, margin, gap, touch, rowHeight, top, bottom } = frame;
      // The 0.55 leaves the readings a little less than half. With contentWidth 460 and
      // contentHeight 256, the width decides: 0.55 * 460 = 253 before rounding to the grid.
      const dial = floorToGrid(Math.min(frame.contentHeight, 0.55 * frame.contentWidth));
      // A full margin, not the smaller parts' gap, separates dial and readings. With margin 10 and
      // a dial of 252, x is 272, and on a display 480 wide w is 198.
      const x = margin + dial + margin;
      const w = width - margin - x;
      // Two cards and the gap between them share the content height, independent of the dial: (256
      // - 8) / 2 = 124.
      const h = floorToGrid((frame.contentHeight - gap) / 2);
      // Cards need three touch sizes in width and two rows in height; with touch 44 the width of
      // 198 passes the limit of 132.
      if (w < 3 * touch || h < 2 * rowHeight) return undefined;
      // When the width limits the dial, room is left under it for the client's own part. When the
      // height limits it, little or nothing remains.
      const y = top + dial + gap;
      return {
        regions: [
          titleBarRegion(frame, title),
          regionOf('gauge', 'main dial', { x: margin, y: top, w: dial, h: dial }, speed),
          regionOf('data_card', 'reading', { x, y: top, w, h }, temperature),
          regionOf('data_card', 'reading', { x, y: top + h + gap, w, h }, humidity),
        ],
        own: ownArea(
          { x: margin, y, w: dial, h: bottom - y },
          'Under the dial: e.g. a warning badge or the trip distance.',
          frame,
        ),
      };
    },
  },
  {
    id: 'instrument-dial-center',
    name: 'Centred dial',
    idea: 'The dial in the middle as the hero, one reading on each side of it.',
    build(ctx) {
      const frame = layoutFrame(ctx, 'title');
      const { width, margin, gap, touch, rowHeight, top, contentWidth } = frame;
      // A smaller share than in the layout before, since a card has to fit on both sides of the
      // dial.
      const dial = floorToGrid(Math.min(frame.contentHeight, 0.45 * contentWidth));
      // Takes off the dial and the two gaps, then halves the rest. With contentWidth 460, a dial
      // of 204 and gap 8, that is (460 - 204 - 16) / 2 = 120.
      const w = floorToGrid((contentWidth - dial - 2 * gap) / 2);
      const h = 2 * rowHeight;
      // The limit is rounded to the grid like w, so both sides of the comparison are on the same
      // scale.
      if (w < floorToGrid(2.5 * touch)) return undefined;
      // Centres the cards on the height of the dial, not on the content area, so they stay level
      // with it when the dial is smaller than the area.
      const y = top + centerOffset(dial, h);
      // The dial follows the left card directly, while the right card is placed from the right
      // margin. Any rest from rounding therefore ends up between the dial and the right card.
      const dialBox = { x: margin + w + gap, y: top, w: dial, h: dial };
      return {
        regions: [
          titleBarRegion(frame, title),
          regionOf('data_card', 'reading', { x: margin, y, w, h }, temperature),
          regionOf('gauge', 'main dial', dialBox, speed),
          regionOf('data_card', 'reading', { x: width - margin - w, y, w, h }, humidity),
        ],
        own: [],
      };
    },
  },
  {
    id: 'instrument-two-dials',
    name: 'Two dials',
    idea: 'Two equal dials side by side (for example speed and RPM), with room under them for your own status line.',
    build(ctx) {
      const frame = layoutFrame(ctx, 'title');
      const { width, margin, gap, touch, top, bottom, contentWidth } = frame;
      // Half of what the gap leaves, or the content height if that is less. With contentWidth 460
      // and gap 8 the width allows 226.
      const dial = floorToGrid(Math.min(frame.contentHeight, (contentWidth - gap) / 2));
      if (dial < 4 * touch) return undefined;
      // Shared by both gauges, so they can't differ in size or height on the screen; only x is set
      // for each.
      const size = { y: top, w: dial, h: dial };
      // The free area spans both dials. The dials stand at the outer margins, so when the height
      // limits them, the space between them grows and little is left below.
      const y = top + dial + gap;
      return {
        regions: [
          titleBarRegion(frame, title),
          regionOf('gauge', 'dial', { x: margin, ...size }, speed),
          regionOf('gauge', 'dial', { x: width - margin - dial, ...size }, engineSpeed),
        ],
        own: ownArea(
          { x: margin, y, w: contentWidth, h: bottom - y },
          'Under the dials: e.g. a status banner, a row of badges (ECO, 4WD) or a scale_ruler for fuel.',
          frame,
        ),
      };
    },
  },
];
