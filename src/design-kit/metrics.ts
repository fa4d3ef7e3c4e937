import type { Box } from '../model/geometry/box.ts';
import type { Screen } from '../model/project/screen.ts';
import { defaultPresetFont } from '../model/typographies/preset-fonts.ts';
import type { DesignTheme } from './themes.ts';

// Sizes that suit a display. Everything the kit draws lies on a grid of 4 px.

export type ScreenClass = 'compact' | 'regular' | 'large';

export const typographyRoles = ['Display', 'Title', 'Body', 'Caption'] as const;

/** What a text is for. Each is a typography of the project, named "typo:Title" in styles. */
export type TypographyRole = (typeof typographyRoles)[number];

export type TypeScale = Readonly<Record<TypographyRole, number>>;

export interface LayoutMetrics {
  readonly screenClass: ScreenClass;
  /** To the edges of the display, and inside of cards. */
  readonly margin: number;
  /** Between neighbours. */
  readonly gap: number;
  /** The least side of what a finger has to hit. */
  readonly touch: number;
  /** The height of bars and of rows in lists. */
  readonly rowHeight: number;
}

/** What a part or a layout is drawn for. */
export interface DesignContext {
  readonly width: number;
  readonly height: number;
  readonly theme: DesignTheme;
  readonly metrics: LayoutMetrics;
  readonly sizes: TypeScale;
  readonly fontFiles: Readonly<Record<TypographyRole, string>>;
  readonly lvglVersion?: string;
  /** Where a part will stand. What is drawn for a component or for no place yet has none. */
  readonly screen?: Pick<Screen, 'id' | 'name'>;
}

const typeScales: Readonly<Record<ScreenClass, TypeScale>> = {
  compact: { Display: 36, Title: 20, Body: 14, Caption: 12 },
  regular: { Display: 48, Title: 24, Body: 16, Caption: 12 },
  large: { Display: 64, Title: 28, Body: 18, Caption: 14 },
};

const metricsByClass: Readonly<Record<ScreenClass, Omit<LayoutMetrics, 'screenClass'>>> = {
  compact: { margin: 8, gap: 4, touch: 32, rowHeight: 36 },
  regular: { margin: 12, gap: 8, touch: 40, rowHeight: 44 },
  large: { margin: 16, gap: 12, touch: 48, rowHeight: 56 },
};

/** The widest display that counts as compact. */
export const compactWidth = 360;

function screenClassFor(width: number): ScreenClass {
  if (width <= compactWidth) return 'compact';
  return width <= 600 ? 'regular' : 'large';
}

export function typeScale(width: number): TypeScale {
  return typeScales[screenClassFor(width)];
}

export function layoutMetrics(width: number): LayoutMetrics {
  const screenClass = screenClassFor(width);
  return { screenClass, ...metricsByClass[screenClass] };
}

export function createDesignContext(
  width: number,
  height: number,
  theme: DesignTheme,
): DesignContext {
  return {
    width,
    height,
    theme,
    metrics: layoutMetrics(width),
    sizes: typeScale(width),
    fontFiles: {
      Display: defaultPresetFont,
      Title: defaultPresetFont,
      Body: defaultPresetFont,
      Caption: defaultPresetFont,
    },
  };
}

const gridStep = 4;

export const snapToGrid = (value: number) => Math.round(value / gridStep) * gridStep;
export const ceilToGrid = (value: number) => Math.ceil(value / gridStep) * gridStep;
export const floorToGrid = (value: number) => Math.floor(value / gridStep) * gridStep;

/** Where something begins that lies in the middle of a space; at 0 when it is too large. */
export function centerOffset(space: number, size: number): number {
  return Math.max(0, Math.min(space - size, snapToGrid((space - size) / 2)));
}

/** As `centerOffset`, but to the pixel: in little room one sees what the grid shifts. */
export function exactCenterOffset(space: number, size: number): number {
  return Math.max(0, Math.floor((space - size) / 2));
}

/**
 * The larger of the places below and beside a box, as far as a finger could use them. They end where
 * other widgets begin.
 */
export function largestFreeArea(
  { width, height, metrics: { margin, gap, touch } }: DesignContext,
  box: Box,
  others: readonly Box[] = [],
): Box | undefined {
  // What the box lies on is no neighbour.
  const neighbours = others.filter((other) => !contains(other, box));
  const isAcross = box.x === 0 && box.w === width;
  const y = ceilToGrid(box.y + box.h + (isAcross ? margin : gap));
  const reachingDown = neighbours.filter((o) => o.y < y && o.y + o.h > y);
  const atLeft = reachingDown.filter((o) => o.x + o.w <= box.x);
  const atRight = reachingDown.filter((o) => o.x >= box.x + box.w);
  const left = ceilToGrid(Math.max(margin, ...atLeft.map((o) => o.x + o.w + gap)));
  const right = Math.min(width - margin, ...atRight.map((o) => o.x - gap));
  const under = neighbours.filter((o) => o.y + o.h > y && o.x < right && o.x + o.w > left);
  const bottom = Math.min(height - margin, ...under.map((o) => o.y - gap));
  const below = { x: left, y, w: floorToGrid(right - left), h: floorToGrid(bottom - y) };

  const x = ceilToGrid(box.x + box.w + gap);
  const next = neighbours.filter((o) => o.x + o.w > x && o.y < box.y + box.h && o.y + o.h > box.y);
  const end = Math.min(width - margin, ...next.map((o) => o.x - gap));
  const beside = { x, y: box.y, w: floorToGrid(end - x), h: box.h };
  return [below, beside]
    .filter(({ w, h }) => w >= touch && h >= touch)
    .toSorted((a, b) => b.w * b.h - a.w * a.h)[0];
}

function contains(outer: Box, inner: Box): boolean {
  return (
    outer.x <= inner.x &&
    outer.y <= inner.y &&
    outer.x + outer.w >= inner.x + inner.w &&
    outer.y + outer.h >= inner.y + inner.h
  );
}
