import type { Insets } from '../../../model/geometry/insets.ts';

/** How far content reaches out of its view, as far as the scrollbar mode lets one see it. */
export function scrollOverflow(mode: string, right: number, bottom: number): Insets {
  // A bar that always shows is a pixel shorter than its track, as if a hair of content was hidden.
  const least = mode === 'ON' ? 0.001 : 0;
  const isShown = mode === 'ON' || mode === 'AUTO';
  return {
    left: 0,
    top: 0,
    right: isShown ? Math.max(least, right) : 0,
    bottom: isShown ? Math.max(least, bottom) : 0,
  };
}
