import { channelsOf, colorOfChannels } from './color-channels.ts';

/** A colour between two others; `share` is that of the second, from 0 to 1. */
export function mixColors(first: string, second: string, share: number): string {
  const to = channelsOf(second);
  return colorOfChannels(
    channelsOf(first).map((channel, i) => channel + ((to[i] ?? 0) - channel) * share),
  );
}
