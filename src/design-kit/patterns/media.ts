/*
 * Builds four pieces of a music player as patterns: a cover, a text block, a progress row and a
 * row of transport buttons. Each pairs a zod schema with a defaultBox, which computes a place from
 * the metrics of the display, and a build, which checks the room and then records widgets through
 * the PatternBuilder it is given. A build first records a root group at the box; the widgets after
 * it take their coordinates from the corner of their own parent. The text block and the progress
 * row share a height function between defaultBox and build, so that the room reserved is the room
 * drawn.
 */
import { z } from 'zod';
import {
  harderToReadOn,
  preferredReadableColor,
  readableTextColor,
  statusColor,
} from '../color.ts';
import { type DesignIcon, designIcons } from '../icons.ts';
import {
  centerOffset,
  type DesignContext,
  exactCenterOffset,
  floorToGrid,
  type TypographyRole,
} from '../metrics.ts';
import { measureText } from '../text/text-size.ts';
import { statusParam } from './params.ts';
import { definePattern, PatternError, requireRoom } from './pattern.ts';
import { badgeSize, type PatternBuilder, type WidgetRef } from './pattern-builder.ts';

// The pieces of a player.

const accentParam = statusParam(
  'Accent (default info, the accent colour of the theme). Give all parts of one player the same.',
).optional();

export const mediaCover = definePattern({
  id: 'media_cover',
  title: 'Media cover (vinyl record or artwork square)',
  description:
    'Square cover for music and radio, drawn without an image file: a vinyl record with grooves, an accent label and a centre hole, or a rounded artwork square with a note. Any box from 48 px, of which the smaller side counts: large as the hero of the screen, or small beside the track info. At the left under the title bar by default.',
  params: z.strictObject({
    style: z
      .enum(['vinyl', 'art', 'ring', 'disc'])
      .optional()
      .describe(
        'vinyl (default): black record with an accent label; art: rounded square with a note, real artwork can be laid on it as an lv_img; ring: dark centre with an accent ring and a note; disc: solid accent circle with a note.',
      ),
    accent: accentParam,
  }),
  defaultBox: ({ width, height, metrics: { margin, rowHeight } }) => {
    const y = rowHeight + margin;
    // The cover is square, so the scarcer of two lengths decides: the height left under the title
    // bar, or 40 percent of the width. On 480x272 with a margin of 12 and a rowHeight of 44, y is
    // 56, which leaves 204 px against 192 px: the width wins.
    const side = floorToGrid(Math.min(height - y - margin, 0.4 * width));
    return { x: margin, y, w: side, h: side };
  },
  build({ theme }, { style = 'vinyl', accent = 'info' }, box, part) {
    const { colors, radius } = theme;
    // The box need not be square: the smaller side counts, rounded down so that the cover can't
    // outgrow the box, and `at` centres it. The check for 48 has to follow the rounding, as the
    // rounded side is what gets drawn.
    const side = floorToGrid(Math.min(box.w, box.h));
    if (side < 48) {
      throw new PatternError(`A cover of ${side}px is too small.`, 'Give a box of at least 48x48.');
    }
    const accentColor = statusColor(theme, accent);
    const parent = part.group('root', box);
    const at = { x: centerOffset(box.w, side), y: centerOffset(box.h, side) };
    if (style === 'vinyl') {
      const disc = { ref: part.circle('disc', at, side, black, { parent }), side };
      addGrooves(part, disc, { groove: colors.border, label: accentColor });
      return;
    }

    // Centres the note in `core`, not in the cover: in the ring style the core is the smaller
    // inner circle. The label is a child of the core, so its offsets count from there.
    const addNote = (core: Circle, fill: string) => {
      const note = designIcons.audio;
      // The large note needs a cover of at least 96 px and a core as high as its line. Otherwise
      // the Title size is used.
      const isLarge = side >= 96 && part.measure(note, 'Display').h <= core.side;
      const role = isLarge ? 'Display' : 'Title';
      // On the solid disc the accent would have the colour of its own ground, so a text colour is
      // taken. Elsewhere the accent is preferred. 3 and 4.5 are the contrast ratios that WCAG asks
      // of large and of normal text.
      const color =
        fill === accentColor
          ? readableTextColor(theme, fill)
          : preferredReadableColor(theme, accentColor, fill, isLarge ? 3 : 4.5);
      const { w } = part.measure(note, role);
      const inside = { x: exactCenterOffset(core.side, w), middleOf: core.side };
      part.label('note', note, inside, role, color, { parent: core.ref, align: 'CENTER' });
    };
    if (style === 'art') {
      const look = { parent, radius: radius.radius_md };
      const ref = part.panel('art', { ...at, w: side, h: side }, colors.surfaceAlt, look);
      addNote({ ref, side }, colors.surfaceAlt);
      return;
    }
    const disc = { ref: part.circle('disc', at, side, accentColor, { parent }), side };
    if (style === 'disc') addNote(disc, accentColor);
    else {
      // The accent disc shows only where the core doesn't cover it. For a side of 96 the core
      // should be 79 and becomes 80, which leaves a ring 8 px wide.
      const inner = Math.round(0.82 * side);
      addNote(addCircleInside(part, 'core', disc, inner, colors.surfaceAlt), colors.surfaceAlt);
    }
  },
});

/**
 * The record stays black whatever the theme. A const may stand below its pattern as long as just
 * build reads it, after the module has loaded; accentParam is read while the patterns are defined,
 * so it must stand above them.
 */
const black = '#000000';

/**
 * A drawn circle with its size, since the next circle inside needs both: the ref as parent, the
 * side to compute its offset.
 */
interface Circle {
  readonly ref: WidgetRef;
  readonly side: number;
}

/**
 * Nests each circle in the one before, so the rings are what an inner circle leaves uncovered.
 * From 96 px on there is room for a second groove; below that the label follows the rim directly.
 */
function addGrooves(
  part: PatternBuilder,
  disc: Circle,
  colors: { readonly groove: string; readonly label: string },
): void {
  const { side } = disc;
  const edge = addCircleInside(part, 'rim1', disc, side - 8, colors.groove);
  let inner = addCircleInside(part, 'rim2', edge, side - 16, black);
  if (side >= 96) {
    const groove = addCircleInside(part, 'groove1', inner, side - 32, colors.groove);
    inner = addCircleInside(part, 'groove2', groove, side - 40, black);
  }
  // For a side of 96 the label should be 38 inside of 56: 2.25 steps round to 2, which gives 40.
  // The hole is sized from the label as drawn, not as wanted: 0.2 of 40 is 8.
  const label = addCircleInside(part, 'label', inner, Math.round(0.4 * side), colors.label);
  addCircleInside(part, 'hole', label, Math.round(0.2 * label.side), black);
}

/** Smaller by a multiple of 8 px, so that all circles have their centre on a whole pixel. */
function addCircleInside(
  part: PatternBuilder,
  alias: string,
  outer: Circle,
  wanted: number,
  color: string,
): Circle {
  // At least one step, so that a circle isn't as large as its outer one and hides it, and never
  // below 8 px. Each step of 8 moves the offset by 4: from 80 to a wanted 64 takes 2 steps and an
  // offset of 8.
  const steps = Math.max(1, Math.round((outer.side - wanted) / 8));
  const side = Math.max(8, outer.side - 8 * steps);
  const offset = (outer.side - side) / 2;
  const at = { x: offset, y: offset };
  return { ref: part.circle(alias, at, side, color, { parent: outer.ref }), side };
}

/**
 * The explicit undefined lets fittingTexts blank a text by its key, even where the compiler tells
 * an absent key from an undefined one.
 */
interface TrackTexts {
  readonly artist?: string | undefined;
  readonly eyebrow?: string | undefined;
  readonly badges?: readonly string[] | undefined;
}

export const trackInfo = definePattern({
  id: 'track_info',
  title: 'Track info (eyebrow, title, artist, tags)',
  description:
    'Text block of a player: an optional accent line such as NOW PLAYING, the title, the artist and up to three small tags (FLAC, 24bit, LIVE), left-aligned or centred. What does not fit the height is left out (first the tags, then the eyebrow, then the artist) and named in the notes. Transparent: it can lie on the screen or on a card.',
  params: z.strictObject({
    title: z.string().min(1).max(40).describe('Title of the track or station.'),
    artist: z.string().max(40).optional().describe('Artist or source.'),
    eyebrow: z
      .string()
      .min(1)
      .max(20)
      .optional()
      .describe('Small accent line above the title, e.g. "NOW PLAYING".'),
    badges: z
      .array(z.string().min(1).max(10))
      .max(3)
      .optional()
      .describe('Up to 3 small tags under the artist.'),
    align: z
      .enum(['left', 'center'])
      .optional()
      .describe('left (default), or center for a layout with the cover above.'),
    accent: accentParam,
  }),
  defaultBox: (ctx, params) => {
    const { margin, rowHeight } = ctx.metrics;
    const h = trackInfoHeight(ctx, params);
    return { x: margin, y: rowHeight + margin, w: ctx.width - 2 * margin, h };
  },
  build(ctx, params, box, part) {
    const { theme, metrics } = ctx;
    const { colors } = theme;
    const { gap } = metrics;
    const { title, align = 'left', accent = 'info' } = params;
    // The title is the one text that is never dropped, so its line is the least height that the
    // box must have.
    const least = part.measure('Ag', 'Title').h;
    requireRoom(box, 'h', least, `Track info needs at least ${least}px of height for the title.`);
    const { texts, leftOut } = fittingTexts(ctx, params, box.h);
    if (leftOut.length > 0) {
      part.note(`Left out ${leftOut.join(', ')}: not enough height in this box.`);
    }

    const parent = part.group('root', box);
    const isCentered = align === 'center';
    // Centred text is centred vertically too, by the height of the texts that were kept, not of
    // those asked for. Left-aligned text starts at the top.
    let y = isCentered ? centerOffset(box.h, trackInfoHeight(ctx, texts)) : 0;
    // Draws a line at the current y and moves y down by the height of the label. The lines must
    // therefore be added from top to bottom.
    const addLine = (alias: string, text: string, role: TypographyRole, color: string) => {
      const look = { parent, w: box.w, align: isCentered ? 'CENTER' : undefined } as const;
      y += part.label(alias, text, { x: 0, y }, role, color, look).h;
    };
    const accentColor = statusColor(theme, accent);
    if (texts.eyebrow) {
      // It may lie on either.
      const ground = harderToReadOn(accentColor, colors.background, colors.surface);
      // The root group is transparent, so the ground is unknown. A colour chosen for the harder of
      // the two grounds serves on the other as well.
      const color = preferredReadableColor(theme, accentColor, ground);
      addLine('eyebrow', texts.eyebrow, 'Caption', color);
      y += 4;
    }
    addLine('title', title, 'Title', colors.text);
    if (texts.artist) {
      y += 4;
      addLine('artist', texts.artist, 'Body', colors.textMuted);
    }

    y += gap;
    let width = 0;
    // A tag that would make the row too wide is skipped, and a shorter one after it may still fit.
    // In 100 px with a gap of 8, tags of 40, 60 and 30 keep the first and the third: 40 + 8 + 30 =
    // 78. The row width has to be known before drawing, to centre it.
    const tags = (texts.badges ?? []).flatMap((text, index) => {
      const longer = width + (width > 0 ? gap : 0) + badgeSize(ctx, text).w;
      if (longer > box.w) return [];
      width = longer;
      return [{ alias: `tag${index}`, text }];
    });
    let x = isCentered ? exactCenterOffset(box.w, width) : 0;
    for (const { alias, text } of tags) {
      x += gap + part.badge(alias, text, { x, y }, { parent, accent: accentColor }).w;
    }
  },
});

/**
 * Must add up the same distances that build leaves: 4 px under the eyebrow, 4 px above the artist,
 * a gap above the tags. With lines of 16, 28 and 20, a gap of 8 and tags of 20 that is 20 + 28 +
 * 24 + 28 = 100. Empty texts count as absent, as in build.
 */
export function trackInfoHeight(
  ctx: DesignContext,
  { eyebrow, artist, badges }: TrackTexts,
): number {
  const line = (role: TypographyRole) => measureText(ctx, 'Ag', role).h;
  return (
    (eyebrow ? line('Caption') + 4 : 0) +
    line('Title') +
    (artist ? 4 + line('Body') : 0) +
    (badges?.length ? ctx.metrics.gap + badgeSize(ctx, 'Ag').h : 0)
  );
}

/** What can be missed most goes first. The title stays. */
const droppableTexts = [
  ['badges', 'the tags'],
  ['eyebrow', 'the eyebrow line'],
  ['artist', 'the artist'],
] as const;

/**
 * Drops one text after another until the rest fits, working on copies so that the params stay
 * untouched. Absent or empty texts are passed over and so never named as left out.
 */
function fittingTexts(ctx: DesignContext, all: TrackTexts, height: number) {
  let texts = all;
  const leftOut: string[] = [];
  for (const [key, name] of droppableTexts) {
    if (trackInfoHeight(ctx, texts) <= height) break;
    if (!texts[key]?.length) continue;
    texts = { ...texts, [key]: undefined };
    leftOut.push(name);
  }
  return { texts, leftOut };
}

export const mediaProgress = definePattern({
  id: 'media_progress',
  title: 'Media progress (slider with times)',
  description:
    'Progress slider with a round knob in the accent colour, elapsed and total time under its two ends. Any width; the height is fixed and stands in the result box. With two empty times it is a plain volume or brightness row. By default it leaves room under it for the media controls.',
  params: z.strictObject({
    progress: z.number().min(0).max(100).describe('Position in the track in percent, 0 to 100.'),
    elapsed: z.string().max(6).describe('Time at the left, e.g. "1:24"; empty for none.'),
    total: z.string().max(6).describe('Length at the right, e.g. "3:58"; empty for none.'),
    accent: accentParam,
  }),
  defaultBox: (ctx) => {
    const { margin, gap, touch } = ctx.metrics;
    const h = mediaProgressHeight(ctx);
    // Keeps a touch height and a gap free between the row and the bottom margin, for the controls.
    const y = ctx.height - margin - h - touch - gap;
    return { x: margin, y, w: ctx.width - 2 * margin, h };
  },
  build(ctx, { progress, elapsed, total, accent = 'info' }, box, part) {
    const { colors } = ctx.theme;
    const needed = mediaProgressHeight(ctx);
    requireRoom(box, 'h', needed, `The progress row needs ${needed}px of height.`);
    const leastWidth = 3 * ctx.metrics.touch;
    requireRoom(box, 'w', leastWidth, `A progress row of ${box.w}px is too narrow.`);
    // The group takes the needed height, not that of the box, so that the part ends where its
    // times end. The bar spans the full width, so its knob sticks out at both ends and needs
    // showOverflow.
    const parent = part.group('root', { ...box, h: needed });
    part.showOverflow(parent);
    part.slider('bar', { x: 0, y: 4, w: box.w, h: 8 }, Math.round(progress), {
      parent,
      track: colors.surfaceAlt,
      fill: statusColor(ctx.theme, accent),
      knob: colors.text,
    });
    const y = timesTop;
    // Each time gets half of what the gap leaves, so the two can't meet: in 456 px with a gap of 8
    // both are 224 wide and the total starts at 232.
    const w = floorToGrid((box.w - ctx.metrics.gap) / 2);
    const look = { parent, w };
    if (elapsed) part.label('elapsed', elapsed, { x: 0, y }, 'Caption', colors.textMuted, look);
    if (total) {
      const at = { x: box.w - w, y };
      part.label('total', total, at, 'Caption', colors.textMuted, { ...look, align: 'RIGHT' });
    }
  },
});

/**
 * Below the knob: the bar's middle is at y = 8 and the knob reaches about 9 px from it, to 17.
 */
const timesTop = 20;

export function mediaProgressHeight(ctx: DesignContext): number {
  return timesTop + measureText(ctx, '0', 'Caption').h;
}

export const mediaControls = definePattern({
  id: 'media_controls',
  title: 'Media controls (previous / play-pause / next)',
  description:
    'Transport buttons, centred in their box: previous, play or pause (larger, in the accent colour) and next, on request with shuffle and list at the two ends. At the bottom by default. The buttons do nothing yet: wire them with widget_set_events.',
  params: z.strictObject({
    playing: z
      .boolean()
      .optional()
      .describe('true while music plays: a pause button in place of play (default false).'),
    extras: z
      .boolean()
      .optional()
      .describe('Shuffle and list at the two ends when the box is wide enough (default false).'),
    accent: accentParam,
    style: z
      .enum(['round', 'pill', 'minimal'])
      .optional()
      .describe(
        'round (default): round buttons; pill: all on one rounded bar; minimal: bare icons, only play is filled.',
      ),
  }),
  defaultBox: ({ width, height, metrics: { margin, touch } }) => {
    const h = touch + 8;
    return { x: margin, y: height - margin - h, w: width - 2 * margin, h };
  },
  build({ theme, metrics: { gap, touch } }, params, box, part) {
    const { playing = false, extras = false, accent = 'info', style = 'round' } = params;
    const { colors } = theme;
    const playSide = touch + 8;
    requireRoom(box, 'h', playSide, `Media controls need ${playSide}px of height.`);
    const spacing = 2 * gap;
    // With a touch of 44 and a gap of 8 the play button is 52 and the spacing 16: narrow is 88 +
    // 52 + 32 = 172, wide is 172 + 88 + 32 = 292.
    const narrow = 2 * touch + playSide + 2 * spacing;
    const wide = narrow + 2 * touch + 2 * spacing;
    requireRoom(box, 'w', narrow, `Media controls need ${narrow}px of width.`);
    const hasExtras = extras && box.w >= wide;
    if (extras && !hasExtras) {
      part.note('Shuffle and list buttons left out: not enough width.');
    }
    const rowWidth = hasExtras ? wide : narrow;
    const barWidth = rowWidth + 2 * gap;
    // Decided after the extras, whose buttons widen the bar. With the numbers above, a box of 300
    // px keeps the extras but loses the bar, which would need 308.
    const hasBar = style === 'pill' && box.w >= barWidth;
    if (style === 'pill' && !hasBar) {
      part.note('Drawn as round buttons: not enough width for the pill bar.');
    }

    const root = part.group('root', box);
    const barBox = {
      x: centerOffset(box.w, barWidth),
      y: centerOffset(box.h, playSide),
      w: barWidth,
      h: playSide,
    };
    const radius = Math.floor(playSide / 2);
    const parent = hasBar
      ? part.panel('bar', barBox, colors.surface, { parent: root, radius })
      : root;
    // Buttons on the bar count from its corner, so they start at its top and one gap in. Without a
    // bar they lie in the root and must be centred there.
    const top = hasBar ? 0 : barBox.y;
    // A button needs a fill, from which its icon colour is chosen. Bare icons therefore get the
    // colour of the screen behind them.
    const quiet = style === 'minimal' ? colors.background : colors.surfaceAlt;
    let x = hasBar ? gap : centerOffset(box.w, rowWidth);
    // Places a button at x and moves x past it, so the order of the calls is the order on the
    // screen. Smaller buttons are centred on the height of the play button.
    const add = (alias: string, icon: DesignIcon, look: Partial<ControlLook> = {}) => {
      const { side = touch, fill = quiet, font = 'Title' } = look;
      const place = { x, y: top + centerOffset(playSide, side), w: side, h: side };
      part.iconButton(alias, icon, place, { parent, fill, font });
      x += side + spacing;
    };
    if (hasExtras) add('shuffle', 'shuffle', { font: 'Body' });
    add('prev', 'prev');
    // The alias stays `play` when the icon is pause, so later operations can name the button the
    // same way in both states.
    add('play', playing ? 'pause' : 'play', { side: playSide, fill: statusColor(theme, accent) });
    add('next', 'next');
    if (hasExtras) add('list', 'list', { font: 'Body' });
  },
});

/**
 * What a button may change; `add` fills in a touch-sized, quiet button with a Title icon for the
 * rest.
 */
interface ControlLook {
  readonly side: number;
  readonly fill: string;
  readonly font: TypographyRole;
}
