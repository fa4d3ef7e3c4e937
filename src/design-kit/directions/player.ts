/*
 * Places the track info, the progress, the transport buttons and, in most layouts, a cover in six
 * ways. Each build first draws a mediaStyle from the picker and then works from the lower end up:
 * transport sets the progress and the buttons above the bottom margin, and the other parts share
 * what is left over them. A build returns undefined when that rest is too small. Free space goes
 * to ownArea together with ideas for its use.
 */
import { centerOffset, type DesignContext, floorToGrid } from '../metrics.ts';
import { mediaProgressHeight, trackInfoHeight } from '../patterns/media.ts';
import type { PatternParams } from '../patterns/pattern-definitions.ts';
import {
  type DesignDirection,
  type DirectionLayout,
  type DirectionRegion,
  regionOf,
} from './direction.ts';
import {
  type LayoutFrame,
  layoutFrame,
  ownArea,
  statusBarRegion,
  titleBarRegion,
} from './layout-frame.ts';
import type { Picker } from './seeded-random.ts';

export const playerDirections: readonly DesignDirection[] = [
  {
    id: 'player-cover-left',
    name: 'Cover on the left',
    idea: 'A big cover on the left; title, tags, progress and the transport buttons stacked on the right.',
    build: (ctx, picker) => coverBesideLayout(ctx, picker, 'left'),
  },
  {
    id: 'player-cover-right',
    name: 'Cover on the right',
    idea: 'Text first: title, progress and buttons on the left, the cover on the right side as the eye-catcher.',
    build: (ctx, picker) => coverBesideLayout(ctx, picker, 'right'),
  },
  {
    id: 'player-header-left',
    name: 'Header row, small cover left',
    idea: 'A small cover and the track info in one row at the top; a full-width progress bar and the buttons below, a free band between.',
    build: (ctx, picker) => headerRowLayout(ctx, picker, 'left'),
  },
  {
    id: 'player-header-right',
    name: 'Header row, small cover right',
    idea: 'The track info on the left, a small cover on the right in one row; full-width progress and buttons below.',
    build: (ctx, picker) => headerRowLayout(ctx, picker, 'right'),
  },
  {
    id: 'player-cover-top',
    name: 'Centred stack',
    idea: 'No title bar: a slim status bar, the cover centred at the top, centred title under it, a narrower progress bar and the buttons.',
    build: coverTopLayout,
  },
  {
    id: 'player-minimal',
    name: 'Big type, no cover',
    idea: 'No cover at all: the title large and centred, then progress, a volume row of your own and the transport buttons.',
    build: minimalLayout,
  },
];

type Side = 'left' | 'right';

/** What differs from player to player. */
interface MediaStyle {
  /**
   * Typed by the parameters of the part itself, so a style that the part does not know fails to
   * compile.
   */
  readonly cover: PatternParams['media_cover']['style'];
  readonly controls: PatternParams['media_controls']['style'];
  readonly tags: readonly string[];
  readonly eyebrow: string;
  readonly extras: boolean;
}

/** What stands twice comes up twice as often. */
function mediaStyle(picker: Picker): MediaStyle {
  // The fields are filled in this order, and with randomPicker each takes one number from the
  // source, five in all. A new or moved pick shifts the numbers of those after it and changes what
  // a seed gives. Vinyl holds 2 of 5 entries, so it comes up in about 40 percent of cases;
  // firstChoicePicker gives vinyl, round, FLAC, NOW PLAYING and no extras.
  return {
    cover: picker.pick(['vinyl', 'vinyl', 'art', 'ring', 'disc']),
    controls: picker.pick(['round', 'round', 'pill', 'minimal']),
    tags: picker.pick([['FLAC'], ['FLAC', '24bit'], ['HI-RES'], ['LIVE'], ['320 kbps'], []]),
    eyebrow: picker.pick(['NOW PLAYING', 'PLAYING NOW', 'ON AIR', 'NOW SPINNING']),
    extras: picker.chance(0.5),
  };
}

const exampleTrack = { title: 'Track title', artist: 'Artist' };
const exampleProgress = { progress: 40, elapsed: '1:24', total: '3:42' };

function trackParams({ eyebrow, tags }: MediaStyle): PatternParams['track_info'] {
  // Without tags the badges key is missing altogether, since spreading false adds nothing.
  return { ...exampleTrack, eyebrow, ...(tags.length > 0 && { badges: [...tags] }) };
}

/** The progress and the buttons under it, at the lower end of a column. */
function transport(ctx: DesignContext, { bottom, gap, touch }: LayoutFrame) {
  // Counted upwards from bottom. At 320x240, with bottom 232, touch 32 and gap 4, the buttons are
  // 40 high and start at 192; the progress, 36 high, starts at 192 - 4 - 36 = 152.
  const [progressHeight, controlsHeight] = [mediaProgressHeight(ctx), touch + 8];
  const controlsTop = bottom - controlsHeight;
  const progressTop = controlsTop - gap - progressHeight;
  return { progressTop, progressHeight, controlsTop, controlsHeight };
}

function transportRegions(
  { progressTop, progressHeight, controlsTop, controlsHeight }: ReturnType<typeof transport>,
  { x, w }: { readonly x: number; readonly w: number },
  { extras, controls }: MediaStyle,
): readonly DirectionRegion[] {
  const controlsBox = { x, y: controlsTop, w, h: controlsHeight };
  return [
    regionOf(
      'media_progress',
      'progress',
      { x, y: progressTop, w, h: progressHeight },
      exampleProgress,
    ),
    regionOf('media_controls', 'controls', controlsBox, { playing: true, extras, style: controls }),
  ];
}

function coverBesideLayout(
  ctx: DesignContext,
  picker: Picker,
  side: Side,
): DirectionLayout | undefined {
  const style = mediaStyle(picker);
  const frame = layoutFrame(ctx, 'title');
  const { width, margin, gap, touch, top, bottom, contentWidth, contentHeight } = frame;
  // Square, so both the height and 42 percent of the width limit it. At 320x240: min(188, 127.68),
  // on the grid 124, which leaves 304 - 124 - 8 = 172 for the column.
  const coverSide = floorToGrid(Math.min(contentHeight, 0.42 * contentWidth));
  const column = {
    x: side === 'left' ? margin + coverSide + margin : margin,
    w: contentWidth - coverSide - margin,
  };
  const rows = transport(ctx, frame);
  // At 320x240 this is 152 - 4 - 44 = 104. The minimum below covers the title and the artist
  // alone; the eyebrow and the badges are not counted in it.
  const trackHeight = rows.progressTop - gap - top;
  if (trackHeight < trackInfoHeight(ctx, exampleTrack)) return undefined;
  if (column.w < 3 * touch + 8 + 4 * gap) return undefined;

  const x = side === 'left' ? margin : width - margin - coverSide;
  // The own area starts here, at 44 + 124 + 4 = 172 on 320x240, and is 60 high. Where the height
  // limits the cover, next to nothing is left under it and ownArea returns an empty list.
  const y = top + coverSide + gap;
  return {
    regions: [
      titleBarRegion(frame, 'Now playing'),
      regionOf(
        'media_cover',
        'cover',
        { x, y: top, w: coverSide, h: coverSide },
        { style: style.cover },
      ),
      regionOf('track_info', 'track', { ...column, y: top, h: trackHeight }, trackParams(style)),
      ...transportRegions(rows, column, style),
    ],
    own: ownArea({ x, y, w: coverSide, h: bottom - y }, underCover, frame, picker),
  };
}

const underCover = [
  'Under the cover: a volume row (an icon label and a slider with a knob) or the album name.',
  'Under the cover: a small row of badges (source, quality) or a heart / list icon_button.',
  'Under the cover: the next track as a one-line caption, or a sleep-timer badge.',
];

function headerRowLayout(
  ctx: DesignContext,
  picker: Picker,
  side: Side,
): DirectionLayout | undefined {
  const style = mediaStyle(picker);
  const frame = layoutFrame(ctx, 'title');
  const { width, margin, gap, touch, top, contentWidth, contentHeight } = frame;
  const rows = transport(ctx, frame);
  const textHeight = trackInfoHeight(ctx, trackParams(style));
  const room = rows.progressTop - gap - top - touch;
  // The cover is at least as high as the text, even where that goes beyond the room; the check of
  // y below then decides. Otherwise the smaller limit wins: at 320x240 the room is 152 - 4 - 44 -
  // 32 = 72, less than 0.4 * 188 = 75.2.
  const coverSide = floorToGrid(Math.max(textHeight, Math.min(0.4 * contentHeight, room)));
  const textWidth = contentWidth - coverSide - margin;
  const y = top + coverSide + gap;
  // y already holds a gap after the cover, so the header row may come within one gap of the
  // progress but no nearer.
  if (coverSide < 56 || textWidth < 4 * touch || y > rows.progressTop) return undefined;

  const isLeft = side === 'left';
  const cover = {
    x: isLeft ? margin : width - margin - coverSide,
    y: top,
    w: coverSide,
    h: coverSide,
  };
  // Centred against the cover. Rounding down to the grid can make the cover slightly lower than
  // the text, so the text's height is held to the cover's.
  const text = {
    x: isLeft ? margin + coverSide + margin : margin,
    y: top + centerOffset(coverSide, Math.min(textHeight, coverSide)),
    w: textWidth,
    h: Math.min(textHeight, coverSide),
  };
  // Can come out too low for a finger, or even negative; ownArea then offers nothing.
  const band = { x: margin, y, w: contentWidth, h: rows.progressTop - gap - y };
  return {
    regions: [
      titleBarRegion(frame, 'Now playing'),
      regionOf('media_cover', 'cover', cover, { style: style.cover }),
      regionOf('track_info', 'track', text, trackParams(style)),
      ...transportRegions(rows, { x: margin, w: contentWidth }, style),
    ],
    own: ownArea(band, underHeaderRow, frame, picker),
  };
}

const underHeaderRow = [
  'Between the header row and the progress: a lyric line, the album name or a row of badges.',
  'Between the header row and the progress: a volume row (icon + slider) or a heart / share icon_button.',
];

function coverTopLayout(ctx: DesignContext, picker: Picker): DirectionLayout | undefined {
  // Only two of the picks are used, but mediaStyle still takes all its numbers, so the idea picked
  // at the end gets the same number from the source as in the other layouts.
  const { cover, controls } = mediaStyle(picker);
  const frame = layoutFrame(ctx, 'status');
  const { width, margin, gap, top, contentWidth } = frame;
  const rows = transport(ctx, frame);
  const trackHeight = trackInfoHeight(ctx, exampleTrack);
  const trackTop = rows.progressTop - gap - trackHeight;
  const coverRoom = trackTop - gap - top;
  // At 480x800 the content width is the limit, 480 - 2 * 12 = 456, and centerOffset below shares
  // out the spare height.
  const coverSide = floorToGrid(Math.min(coverRoom, contentWidth));
  if (coverSide < 48) return undefined;

  const coverBox = {
    x: centerOffset(width, coverSide),
    y: top + centerOffset(coverRoom, coverSide),
    w: coverSide,
    h: coverSide,
  };
  const progressWidth = floorToGrid(Math.min(contentWidth, 0.75 * width));
  const progressBox = {
    x: centerOffset(width, progressWidth),
    y: rows.progressTop,
    w: progressWidth,
    h: rows.progressHeight,
  };
  const across = { x: margin, w: contentWidth };
  // Round buttons become pill here and extras are not passed on. The own area is the strip to the
  // left of the cover; when the cover starts at the margin, as on 480x800, its width is negative
  // and ownArea returns nothing.
  return {
    regions: [
      statusBarRegion(frame),
      regionOf('media_cover', 'cover', coverBox, { style: cover }),
      regionOf(
        'track_info',
        'track',
        { ...across, y: trackTop, h: trackHeight },
        { ...exampleTrack, align: 'center' },
      ),
      regionOf('media_progress', 'progress', progressBox, exampleProgress),
      regionOf(
        'media_controls',
        'controls',
        { ...across, y: rows.controlsTop, h: rows.controlsHeight },
        { playing: true, style: controls === 'round' ? 'pill' : controls },
      ),
    ],
    own: ownArea(
      { x: margin, y: coverBox.y, w: coverBox.x - gap - margin, h: coverSide },
      besideCover,
      frame,
      picker,
    ),
  };
}

const besideCover = [
  'Beside the cover: a badge for the source (FLAC, Radio) or a small icon_button (heart, list).',
  'Beside the cover: a vertical volume or a battery / signal icon pair.',
];

function minimalLayout(ctx: DesignContext, picker: Picker): DirectionLayout | undefined {
  const style = mediaStyle(picker);
  const frame = layoutFrame(ctx, 'title');
  const { margin, gap, touch, top, contentWidth } = frame;
  const { controlsTop, controlsHeight, progressHeight } = transport(ctx, frame);
  // Keeps a row of one touch size free between the progress and the buttons, so the progress has
  // to move up from where transport puts it. At 320x240: 192 - 4 - 32 = 156 for the row, 156 - 4 -
  // 36 = 116 for the progress, and 116 - 4 - 44 = 68 is left for the track info.
  const ownTop = controlsTop - gap - touch;
  const progressTop = ownTop - gap - progressHeight;
  const trackHeight = progressTop - gap - top;
  if (trackHeight < trackInfoHeight(ctx, exampleTrack)) return undefined;

  const across = { x: margin, w: contentWidth };
  // Has the shape of transport's result, but with the raised progressTop, so that transportRegions
  // can take it.
  const rows = { progressTop, progressHeight, controlsTop, controlsHeight };
  return {
    regions: [
      titleBarRegion(frame, 'Music'),
      regionOf(
        'track_info',
        'track',
        { ...across, y: top, h: trackHeight },
        { ...trackParams(style), align: 'center' },
      ),
      ...transportRegions(rows, across, style),
    ],
    own: ownArea({ ...across, y: ownTop, h: touch }, betweenProgressAndControls, frame, picker),
  };
}

const betweenProgressAndControls = [
  'Volume: an icon label (\\uF028) and a slider with a knob, colors from tokens.',
  'A one-line lyric or the album name in the muted text color, centred.',
];
