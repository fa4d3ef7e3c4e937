import type { GeneratedFile } from '../../../bridge/codegen-operations.ts';
import { textFile } from '../templates/generated-files.ts';
import aliasHeader from './alias-header.h.hbs?raw';

/** A name that the user's code can rely on, for a C symbol that changes with the design. */
export interface Alias {
  readonly name: string;
  readonly symbol: string;
}

export interface AliasHeaderOptions {
  readonly fileName: string;
  readonly aliases: readonly Alias[];
  /** LVGL's macro that declares such a symbol. */
  readonly declareMacro: string;
  readonly comment: readonly string[];
}

/** A header that gives resources further names. None without aliases. */
export function buildAliasHeader(options: AliasHeaderOptions): readonly GeneratedFile[] {
  const { fileName, aliases } = options;
  if (aliases.length === 0) return [];
  return [
    textFile(`generated/${fileName}`, aliasHeader, {
      ...options,
      guard: fileName.toUpperCase().replace('.', '_'),
      symbols: [...new Set(aliases.map(({ symbol }) => symbol))],
    }),
  ];
}
