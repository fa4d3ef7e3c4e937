import { typographyMacroPrefix } from '../typographies/typography-macro-names.ts';
import { toMacroWords } from './resource-macro-names.ts';

// Custom code names fonts and images by aliases, since their C symbols change with the design.

/** The alias of a typography, made of the macro name that it was assigned. */
export function fontAliasName(typographyMacroName: string): string {
  return `UI_FONT_${typographyMacroName.slice(typographyMacroPrefix.length)}`;
}

/** An empty name is valid: the image then goes by its file name. */
export function isValidReferenceName(name: string): boolean {
  return /^[A-Za-z0-9_]*$/.test(name);
}

/** The alias of an image that was given a name of its own. */
export function imageAliasName(referenceName = ''): string | undefined {
  const name = referenceName.trim();
  const words = isValidReferenceName(name) ? toMacroWords(name) : '';
  return words ? `UI_IMAGE_${words}` : undefined;
}
