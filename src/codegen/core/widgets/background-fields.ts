import { toCHexColor } from '../c/c-text.ts';
import { toSize } from './whole-numbers.ts';

interface BackgroundProps {
  readonly bg_color: string | undefined;
  readonly radius: number | undefined;
}

/** The background that some types take from their properties. Styles come later and win. */
export function backgroundFields({ bg_color: color, radius }: BackgroundProps) {
  return {
    bgColor: color && toCHexColor(color),
    hasRadius: radius !== undefined,
    radius: toSize(radius),
  };
}
