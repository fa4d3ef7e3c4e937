import { readColor } from './read-color.ts';

/** A colour between two others; `share` is that of the second, from 0 to 1. */
export function mixColors(first: string, second: string, share: number): string {
  const [from, to] = [channelsOf(first), channelsOf(second)];
  const mixed = from.map((channel, i) => Math.round(channel + ((to[i] ?? 0) - channel) * share));
  return `#${mixed.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`;
}

/** Red, green and blue, up to 255. */
export function channelsOf(color: string): readonly number[] {
  const solid = readColor(color) ?? '#000000';
  return [1, 3, 5].map((at) => Number.parseInt(solid.slice(at, at + 2), 16));
}
