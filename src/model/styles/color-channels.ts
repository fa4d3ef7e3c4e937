import { readColor } from './read-color.ts';

/** Red, green and blue, from 0 to 255. What is no colour counts as black. */
export function channelsOf(color: string): readonly [red: number, green: number, blue: number] {
  const solid = readColor(color) ?? '#000000';
  const channel = (at: number) => Number.parseInt(solid.slice(at, at + 2), 16);
  return [channel(1), channel(3), channel(5)];
}

/** As "#RRGGBB". */
export function colorOfChannels(channels: readonly number[]): string {
  return `#${channels.map(hexByte).join('')}`;
}

export function hexByte(value: number): string {
  return Math.round(value).toString(16).padStart(2, '0').toUpperCase();
}
