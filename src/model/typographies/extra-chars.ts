import { oncePerRecord } from '../../base/once-per-record.ts';
import type { Typography } from './typography.ts';
import { baseTypographyVariant } from './typography-lookup.ts';

/** Ranges add no more characters than this to a font. */
export const maxWildcardChars = 8192;

const lastCodePoint = 0x10ffff;

/**
 * What a font holds beside the characters that the design shows, sorted and without repeats. Each
 * text of a design asks for its font, and a large range takes milliseconds.
 */
export const typographyExtraChars = oncePerRecord((typography: Typography): string => {
  const fallback = typographyFallback(typography);
  const chars = typography.variants.flatMap((variant) => [
    ...(variant.wildcardChars ?? ''),
    ...expandWildcardRanges(variant.wildcardRanges),
  ]);
  if (fallback.kind === 'char') chars.push(fallback.char);
  return [...new Set(chars)].sort().join('');
});

export type FallbackChar =
  | { readonly kind: 'none' }
  | { readonly kind: 'char'; readonly char: string; readonly codepoint: number }
  | { readonly kind: 'invalid' };

/** The character for missing glyphs. The base variant's serves all languages. */
export function typographyFallback(typography: Typography): FallbackChar {
  return parseFallbackChar(baseTypographyVariant(typography)?.fallbackChar);
}

/** Reads one character, or a code point written as 0x… or U+…. */
export function parseFallbackChar(text = ''): FallbackChar {
  const trimmed = text.trim();
  if (!trimmed) return { kind: 'none' };
  const [char = '', ...rest] = trimmed;
  if (rest.length === 0) return { kind: 'char', char, codepoint: char.codePointAt(0) ?? 0 };

  const digits = /^(?:0x|U\+)([0-9a-f]+)$/i.exec(trimmed)?.[1];
  const codepoint = Number.parseInt(digits ?? '', 16);
  return codepoint <= lastCodePoint
    ? { kind: 'char', char: String.fromCodePoint(codepoint), codepoint }
    : { kind: 'invalid' };
}

/** The characters of a list such as "U+4E00-U+4E50, 0x41, 61", up to the largest number. */
export function expandWildcardRanges(text?: string): string {
  const chars: string[] = [];
  for (const { first, last } of parseWildcardRanges(text)) {
    const end = Math.min(last, first + maxWildcardChars - chars.length - 1);
    for (let code = first; code <= end; code++) chars.push(String.fromCodePoint(code));
  }
  return chars.join('');
}

/** How many characters `expandWildcardRanges` leaves out. */
export function countLeftOutWildcards(text?: string): number {
  const sizes = parseWildcardRanges(text).map(({ first, last }) => last - first + 1);
  return Math.max(0, sizes.reduce((sum, size) => sum + size, 0) - maxWildcardChars);
}

interface CodePointRange {
  readonly first: number;
  readonly last: number;
}

/** Skips what is no range, runs backwards or lies beyond Unicode. */
function parseWildcardRanges(text = ''): readonly CodePointRange[] {
  return text.split(/[,;\s]+/).flatMap((piece) => {
    const match = /^(?:0x|U\+)?([0-9a-f]+)(?:-(?:0x|U\+)?([0-9a-f]+))?$/i.exec(piece);
    const [, start = '', end = start] = match ?? [];
    const first = Number.parseInt(start, 16);
    const last = Math.min(Number.parseInt(end, 16), lastCodePoint);
    return first <= last ? [{ first, last }] : [];
  });
}
