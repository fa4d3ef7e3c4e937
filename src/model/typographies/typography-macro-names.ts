import { freeName } from '../naming/free-name.ts';
import type { Typography } from './typography.ts';

export const typographyMacroPrefix = 'UI_TYPO_';

/** The name by which C code knows a typography, as long as no other has the same. */
export function typographyMacroName(id: string): string {
  const words = id
    .trim()
    .toUpperCase()
    .replace(/[^A-Z0-9_]+/g, '_')
    .replace(/^_+|_+$/g, '');
  return typographyMacroPrefix + (words || 'UNNAMED');
}

/** One name for each typography id. Of typographies with the same name the first one keeps it. */
export function assignTypographyMacroNames(
  typographies: readonly Typography[],
): ReadonlyMap<string, string> {
  const taken = new Set<string>();
  const entries = typographies.map(({ id }): [string, string] => {
    const name = freeName(typographyMacroName(id), (candidate) => taken.has(candidate));
    taken.add(name);
    return [id, name];
  });
  return new Map(entries);
}
