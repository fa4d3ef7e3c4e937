import type { Box } from '../../model/geometry/box.ts';
import { ceilToGrid, type DesignContext, floorToGrid, type LayoutMetrics } from '../metrics.ts';
import { type DirectionRegion, type OwnArea, regionOf } from './direction.ts';
import { drawRegion } from './draw-region.ts';
import { firstChoicePicker, type Picker } from './seeded-random.ts';

/** The display without its margins and the bar at its top. */
export interface LayoutFrame extends LayoutMetrics {
  readonly width: number;
  readonly height: number;
  /** Where the content begins and ends. */
  readonly top: number;
  readonly bottom: number;
  readonly contentWidth: number;
  readonly contentHeight: number;
}

export function layoutFrame(ctx: DesignContext, header?: 'title' | 'status'): LayoutFrame {
  const { width, height, metrics } = ctx;
  const { margin, rowHeight } = metrics;
  const headerHeight = { title: rowHeight, status: floorToGrid(0.6 * rowHeight), none: 0 };
  const top = headerHeight[header ?? 'none'] + margin;
  const bottom = height - margin;
  const [contentWidth, contentHeight] = [width - 2 * margin, bottom - top];
  return { width, height, top, bottom, contentWidth, contentHeight, ...metrics };
}

export function titleBarRegion({ width, rowHeight }: LayoutFrame, title: string): DirectionRegion {
  return regionOf('title_bar', 'header', { x: 0, y: 0, w: width, h: rowHeight }, { title });
}

export function statusBarRegion({ width, rowHeight }: LayoutFrame): DirectionRegion {
  const box = { x: 0, y: 0, w: width, h: floorToGrid(0.6 * rowHeight) };
  const icons = ['wifi', 'battery'] as const;
  return regionOf('status_bar', 'header', box, {
    left: 'Device',
    right: '12:30',
    icons: [...icons],
  });
}

const navigationIcons = ['home', 'list', 'settings'] as const;

/** The bar with tabs, which go without icons where they don't fit with them. */
export function bottomNavRegion(
  ctx: DesignContext,
  labels: readonly [string, string, string],
): DirectionRegion {
  const { width: w, height, metrics } = ctx;
  const box = { x: 0, y: height - metrics.rowHeight, w, h: metrics.rowHeight };
  const regionWith = (items: { label: string; icon?: (typeof navigationIcons)[number] }[]) =>
    regionOf('bottom_nav', 'navigation', box, { items, active: 0 });
  const withIcons = regionWith(labels.map((label, i) => ({ label, icon: navigationIcons[i] })));
  return drawRegion(ctx, withIcons) ? withIcons : regionWith(labels.map((label) => ({ label })));
}

/** How many items of a size stand in a space, with a gap between them. */
export function fitCount(space: number, size: number, gap: number): number {
  return Math.max(0, Math.floor((space + gap) / (size + gap)));
}

/** In how many columns tiles and cards stand. */
export function tileColumns({ width }: DesignContext): number {
  return width >= 700 ? 3 : 2;
}

/** Room for the client's own widgets; none where a finger could not use it. */
export function ownArea(
  { x, y, w, h }: Box,
  ideas: string | readonly string[],
  { touch }: LayoutFrame,
  picker: Picker = firstChoicePicker,
): readonly OwnArea[] {
  if (w < touch || h < touch) return [];
  const box = { x: ceilToGrid(x), y: ceilToGrid(y), w: floorToGrid(w), h: floorToGrid(h) };
  return [{ box, idea: typeof ideas === 'string' ? ideas : picker.pick(ideas) }];
}
