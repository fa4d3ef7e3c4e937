import type { SubsetOptions } from 'subset-font';
import { type ShownAxes, shownAxes } from './sfnt/shown-axes.ts';

/** A font with only the glyphs that a text needs, as a TrueType or OpenType file. */
export function subsetFontBuffer(bytes: Buffer, chars: string): Promise<Buffer> {
  return subset(bytes, chars);
}

/** A variable font as it is shown, for who can't set its axes. Without a text it is whole. */
export function fixedFontBuffer(bytes: Buffer, axes: ShownAxes, chars?: string): Promise<Buffer> {
  return subset(bytes, chars, { keepAllGlyphs: chars === undefined, variationAxes: axes });
}

/** A font without what LVGL doesn't use to draw it. Without a text it keeps all glyphs. */
export function embeddedFont(bytes: Buffer, chars?: string): Promise<Buffer> {
  const embed = (...dropTables: string[]) =>
    subset(bytes, chars, {
      keepAllGlyphs: chars === undefined,
      noLayoutClosure: true,
      noHinting: true,
      dropTables: ['GDEF', 'GPOS', 'GSUB', 'kern', ...dropTables],
      variationAxes: shownAxes(bytes),
    });
  // Many a font is damaged in nothing but its names and the like, which would keep it out.
  return embed().catch(() => embed('OS/2', 'name', 'post'));
}

async function subset(
  bytes: Buffer,
  chars: string | undefined,
  options: Partial<SubsetOptions> = {},
): Promise<Buffer> {
  // Loads a program of its own, which most projects never need.
  const { default: subsetFont } = await import('subset-font');
  return subsetFont(bytes, chars, { targetFormat: 'sfnt', ...options });
}

/** The distinct characters in the order of their code points. */
export function sortedUniqueChars(chars: Iterable<string>): string {
  const codePoint = (char: string) => char.codePointAt(0) ?? 0;
  return [...new Set(chars)].sort((a, b) => codePoint(a) - codePoint(b)).join('');
}
