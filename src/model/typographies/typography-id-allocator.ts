/*
 * Maps font files with their size and bpp to typography ids, and adds a typography when none fits.
 * The constructor records the given typographies, so requests reuse them before new ones are made.
 * Additions replace the list instead of changing it, which leaves the caller's array untouched, so
 * the final list has to be fetched once all requests are done.
 */
import { fileStemOf } from '../../base/file-name.ts';
import { defaultTypographyId } from './default-typography.ts';
import { freeName } from '../naming/free-name.ts';
import { findPresetFont } from './preset-fonts.ts';
import { baseTypographyVariant } from './typography-lookup.ts';
import type { Typography, TypographyVariant } from './typography.ts';

/** Finds or makes the typography for each font that an older project names directly. */
export class TypographyIdAllocator {
  private typographies: readonly Typography[];
  /**
   * Holds the fonts of base variants; those of other languages aren't found here.
   */
  private readonly idByFont = new Map<string, string>();
  private readonly usedIds = new Set<string>();

  /** The Default typography has to be among them. */
  constructor(typographies: readonly Typography[]) {
    this.typographies = typographies;
    for (const typography of typographies) this.record(typography);
  }

  idFor(fontFile: string, size: number, bpp = 4): string {
    const known = this.idByFont.get(fontKey(fontFile, size, bpp));
    if (known !== undefined) return known;
    const id = freeName(`Auto_${fontStem(fontFile)}_${size}`, (name) => this.usedIds.has(name));
    const added = { id, variants: [{ language: '', fontFile, size, bpp }] };
    this.typographies = [...this.typographies, added];
    // Makes the next request for the same font return this id, and keeps the id from being given
    // out again.
    this.record(added);
    return id;
  }

  /** Gives the Default typography a language of its own, unless it has that already. */
  addDefaultLanguageVariant(variant: TypographyVariant): void {
    this.typographies = this.typographies.map((typography) =>
      typography.id !== defaultTypographyId ||
      typography.variants.some(({ language }) => language === variant.language)
        ? typography
        : { ...typography, variants: [...typography.variants, variant] },
    );
  }

  result(): readonly Typography[] {
    return this.typographies;
  }

  private record(typography: Typography): void {
    this.usedIds.add(typography.id);
    const base = baseTypographyVariant(typography);
    if (!base?.fontFile) return;
    const key = fontKey(base.fontFile, base.size, base.bpp);
    // When two typographies have the same font, the first in the list keeps it.
    if (!this.idByFont.has(key)) this.idByFont.set(key, typography.id);
  }
}

function fontKey(fontFile: string, size: number, bpp = 4): string {
  return `${fontFile}::${size}::${bpp}`;
}

/** "fonts/DIN Pro.ttf" becomes "DINPro". */
function fontStem(fontFile: string): string {
  // A preset font lends its label key instead of its file name, and an alias that of the font it
  // stands for.
  const label = findPresetFont(fontFile)?.labelKey ?? fontFile;
  return fileStemOf(label).replace(/[^A-Za-z0-9]/g, '') || 'Font';
}
