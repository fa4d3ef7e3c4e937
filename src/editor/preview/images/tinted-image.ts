import { channelsOf } from '../../../model/styles/color-channels.ts';
import type { ProjectImage } from './project-images.ts';

interface Tint {
  readonly color: string;
  /** How much of the colour and of the image is seen, from 0 to 1. */
  readonly share: number;
  readonly opacity: number;
}

/** The URL of an image with a colour mixed into it. What was transparent stays so. */
export function tintedImageUrl({ url, w, h }: ProjectImage, { color, share, opacity }: Tint) {
  if (share === 0 && opacity === 1) return url;
  const rows = channelsOf(color).map((channel, index) =>
    [0, 1, 2, 3, 4].map((column) => {
      if (column === index) return 1 - share;
      return column === 4 ? (channel / 255) * share : 0;
    }),
  );
  const matrix = [...rows, [0, 0, 0, opacity, 0]].flat().join(' ');
  const svg =
    `<svg xmlns='http://www.w3.org/2000/svg' width='${w}' height='${h}'` +
    ` viewBox='0 0 ${w} ${h}' preserveAspectRatio='none'>` +
    `<filter id='tint' x='0' y='0' width='1' height='1' color-interpolation-filters='sRGB'>` +
    `<feColorMatrix values='${matrix}'/></filter>` +
    `<image width='${w}' height='${h}' filter='url(%23tint)' href='${url}'/></svg>`;
  return `data:image/svg+xml,${svg}`;
}
