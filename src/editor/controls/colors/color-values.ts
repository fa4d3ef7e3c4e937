import { hexByte } from '../../../model/styles/color-channels.ts';

// A colour is "#RRGGBB". Its opacity, 0 to 255, is kept beside it.

export function isColor(text: string): boolean {
  return /^#[\da-f]{6}$/i.test(text);
}

/** #RRGGBBAA, as custom colours are kept. */
export function hexWithAlpha(color: string, opacity: number): string {
  return color.toUpperCase() + hexByte(opacity);
}

export function parseHexAlpha(text: string): { readonly color: string; readonly opacity: number } {
  return { color: text.slice(0, 7), opacity: Number.parseInt(text.slice(7), 16) };
}

export function opacityPercent(opacity: number): number {
  return Math.round((opacity / 255) * 100);
}
