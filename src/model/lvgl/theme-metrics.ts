import type { LvglProfileId } from './versions.ts';

export type DisplaySizeClass = 'SMALL' | 'MEDIUM' | 'LARGE';

/** The measures of LVGL's default theme in px. A resolution is what `dispRes` gives. */
export interface ThemeMetrics {
  /** The display measure that selects the size class. */
  dispRes(width: number, height: number): number;
  resolveDispSize(resolution: number): DisplaySizeClass;
  /** LVGL's device-independent pixels on a display of 130 dpi. */
  dpx(n: number): number;
  padDef(resolution: number): number;
  padSmall(resolution: number): number;
  padTiny(resolution: number): number;
  radiusDef(resolution: number): number;
  borderWidthDef(): number;
  /** A border takes its room on those sides as well where it isn't drawn. */
  readonly hasRoomForUndrawnBorders: boolean;
}

const themeDispRes = {
  v8: (width: number) => width,
  v9: (width: number, height: number) => Math.max(width, height),
};

const sharedMetrics = {
  resolveDispSize,
  dpx,
  padDef: sizedBy({ SMALL: 16, MEDIUM: 20, LARGE: 24 }),
  padSmall: sizedBy({ SMALL: 10, MEDIUM: 12, LARGE: 14 }),
  padTiny: sizedBy({ SMALL: 2, MEDIUM: 6, LARGE: 8 }),
  radiusDef: sizedBy({ SMALL: 8, MEDIUM: 8, LARGE: 12 }),
  borderWidthDef: () => dpx(2),
};

export const themeMetrics: Readonly<Record<LvglProfileId, ThemeMetrics>> = {
  v8: { ...sharedMetrics, dispRes: themeDispRes.v8, hasRoomForUndrawnBorders: true },
  v9: { ...sharedMetrics, dispRes: themeDispRes.v9, hasRoomForUndrawnBorders: false },
};

function resolveDispSize(resolution: number): DisplaySizeClass {
  if (resolution <= 320) return 'SMALL';
  return resolution < 720 ? 'MEDIUM' : 'LARGE';
}

function dpx(n: number): number {
  return n === 0 ? 0 : Math.max(1, Math.floor((130 * n + 80) / 160));
}

function sizedBy(sizes: Record<DisplaySizeClass, number>): (resolution: number) => number {
  return (resolution) => dpx(sizes[resolveDispSize(resolution)]);
}
