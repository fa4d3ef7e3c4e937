import { createHash } from 'node:crypto';
import { shortenSymbol } from '../../../model/naming/image-names.ts';
import type { Size } from './image-names.ts';

// Animations stand among the images, under keys of their own.

/** A C symbol, with the size of the animation behind it. */
export interface GifVariant extends Size {
  readonly name: string;
}

/** The key of a GIF at whatever size there is. */
export const gifKey = (path: string): string => `gif:${path}`;

/** The key of the one that was made for a widget of this size. */
export const gifSizeKey = (path: string, { width, height }: Size): string =>
  `${gifKey(path)}@${width}x${height}`;

export const isGifKey = (key: string): boolean => key.startsWith(gifKey(''));

export const gifVariantText = ({ name, width, height }: GifVariant): string =>
  `${name}|${width}|${height}`;

export function parseGifVariant(text: string): GifVariant {
  const [name = '', width, height] = text.split('|');
  return { name, width: Number(width) || 0, height: Number(height) || 0 };
}

/** The C symbol of a GIF: "ui/my cat.gif" gives gif_ui_my_cat. */
export function gifSymbolName(path: string): string {
  const name = path.replace(/[\\/]+/g, '_');
  const words = name
    .replace(/\.[^.]*$/, '')
    .replace(/[^A-Za-z0-9_]+/g, '_')
    .replace(/^_+|_+$/g, '');
  // Names in other scripts leave nothing to tell them apart by.
  const hash = createHash('sha1').update(name).digest('hex').slice(0, 8);
  return shortenSymbol(`gif_${words || 'gif'}${/\P{ASCII}/u.test(name) ? `_${hash}` : ''}`);
}
