import { clampValue } from '../base/clamp-value.ts';
import { remembered } from '../base/remembered.ts';
import { channelsOf, colorOfChannels } from '../model/styles/color-channels.ts';
import type { DesignTheme } from './themes.ts';

// Colours are written "#RRGGBB". What is readable follows the Web Content Accessibility Guidelines.

/**
 * From 0, black, to 1, white. A design has the same few colours everywhere, and checks compare them
 * after every edit.
 */
export const relativeLuminance = remembered((color: string): number => {
  const linear = (channel: number) => {
    const share = channel / 255;
    return share <= 0.03928 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  };
  const [red, green, blue] = channelsOf(color);
  return 0.2126 * linear(red) + 0.7152 * linear(green) + 0.0722 * linear(blue);
});

/** From 1, the same, to 21, black on white. */
export function contrastRatio(a: string, b: string): number {
  const [one, other] = [relativeLuminance(a), relativeLuminance(b)];
  return (Math.max(one, other) + 0.05) / (Math.min(one, other) + 0.05);
}

export function isDark(color: string): boolean {
  return relativeLuminance(color) < 0.2;
}

export interface Hsl {
  /** In degrees. */
  readonly hue: number;
  readonly saturation: number;
  readonly lightness: number;
}

export function hexToHsl(color: string): Hsl {
  const [red, green, blue] = channelsOf(color);
  const [max, min] = [Math.max(red, green, blue), Math.min(red, green, blue)];
  const lightness = (max + min) / 2 / 255;
  const spread = max - min;
  if (spread === 0) return { hue: 0, saturation: 0, lightness };
  const saturation = spread / (lightness > 0.5 ? 2 * 255 - max - min : max + min);
  return { hue: 60 * sextant(), saturation, lightness };

  function sextant(): number {
    if (max === red) return (green - blue) / spread + (green < blue ? 6 : 0);
    if (max === green) return (blue - red) / spread + 2;
    return (red - green) / spread + 4;
  }
}

export function hslToHex({ hue, saturation, lightness }: Hsl): string {
  const chroma = (1 - Math.abs(2 * lightness - 1)) * saturation;
  const second = chroma * (1 - Math.abs(((hue / 60) % 2) - 1));
  const bySextant: readonly (readonly number[])[] = [
    [chroma, second, 0],
    [second, chroma, 0],
    [0, chroma, second],
    [0, second, chroma],
    [second, 0, chroma],
    [chroma, 0, second],
  ];
  const channels = bySextant[Math.min(5, Math.floor(hue / 60))] ?? [0, 0, 0];
  return colorOfChannels(
    channels.map((channel) => 255 * clampValue(channel + lightness - chroma / 2, 0, 1)),
  );
}

const readableRatio = 4.5;

/** Of two grounds, for text that may come to lie on either. */
export function harderToReadOn(color: string, a: string, b: string): string {
  return contrastRatio(color, a) < contrastRatio(color, b) ? a : b;
}

/** For text on a fill of any colour. */
export function readableTextColor({ colors }: DesignTheme, fill: string): string {
  const candidates = [colors.onPrimary, colors.text, colors.background, '#FFFFFF', '#000000'];
  return firstReadable(candidates, fill, readableRatio);
}

/** For text that should keep its colour as long as it can be read. */
export function preferredReadableColor(
  { colors }: DesignTheme,
  preferred: string,
  fill: string,
  ratio = readableRatio,
): string {
  const candidates = [preferred, colors.text, colors.onPrimary, '#FFFFFF', '#000000'];
  return firstReadable(candidates, fill, ratio);
}

function firstReadable(colors: readonly string[], fill: string, ratio: number): string {
  return colors.find((color) => contrastRatio(color, fill) >= ratio) ?? '#000000';
}

export const statusKinds = ['info', 'success', 'warning', 'danger'] as const;

export type StatusKind = (typeof statusKinds)[number];

export function statusColor({ colors }: DesignTheme, status: StatusKind): string {
  return status === 'info' ? colors.primary : colors[status];
}
