import { flattenImagePath, toImageSymbolName } from '../naming/image-names.ts';
import type { MacroResource } from './macro-def.ts';

/** What the names of a resource's system macros begin with: "icons/home.png" gives IMG_HOME. */
export function resourceMacroBase(type: MacroResource['type'], path: string): string {
  const fileName = path.split(/[\\/:]/).at(-1) ?? '';
  const stem = fileName.replace(/\.[^.]*$/, '').trim();
  // Names in other scripts leave nothing to tell them apart by.
  const hash = /\P{ASCII}/u.test(stem) ? `_${shortHash(stem)}` : '';
  if (type === 'font') return `FONT_TTF_${toMacroWords(stem) || 'FONT'}${hash}`;
  const base = (toMacroWords(stem) || 'IMAGE') + hash;
  return base.startsWith('IMG_') ? base : `IMG_${base}`;
}

/** "my  logo-2" becomes MY_LOGO_2. */
export function toMacroWords(text: string): string {
  return text
    .replace(/[^A-Za-z0-9]+/g, '_')
    .replace(/^_|_$/g, '')
    .toUpperCase();
}

/** The macro by which a firmware places the data of a compiled-in image in memory. */
export function imageAttributeMacro(path: string, isLvgl9: boolean): string {
  if (isLvgl9) {
    return `LV_ATTRIBUTE_IMG_${toImageSymbolName(flattenImagePath(path)).toUpperCase()}`;
  }
  const extension = /\.([A-Za-z0-9]+)$/.exec(path)?.[1] ?? 'IMG';
  return `IMAGE_ATTRIBUTE_${extension.toUpperCase()}_EXT`;
}

/** The address of an image's copy at another size. */
export function variantMacroName(base: string, variantKey: string): string {
  return `${base.replace(/_DATA$/, '')}_${variantKey}_DATA`;
}

/** 32-bit FNV-1a over the code points, its first six digits. */
function shortHash(text: string): string {
  let hash = 2166136261;
  for (const char of text) hash = Math.imul(hash ^ (char.codePointAt(0) ?? 0), 16777619);
  const digits = (hash >>> 0).toString(16).padStart(8, '0');
  return digits.slice(0, 6).toUpperCase();
}
