/*
 * Joins the macro list with its issues, image addresses and alias names into rows, and filters
 * rows and aliases by a search text. The lookups are built once for the whole list and keyed by
 * macro name, so rows with the same name share what is found under it. Filtering hands on the same
 * row objects, whose index still points into the unfiltered list.
 */
import { groupBy } from '../../base/lists.ts';
import { isFound } from '../../base/search.ts';
import type { ImageSettingsMap } from '../resources/image-settings.ts';
import type { MacroDef, MacroResource } from './macro-def.ts';
import { groupVirtualImagesByMacro, isSystemMacro } from './macro-lookup.ts';
import { type MacroIssue, validateMacros } from './macro-rules.ts';
import type { ResourceAlias } from './resource-aliases.ts';

/** A macro with all that is to be said about it. */
export interface MacroRow {
  /** The macro's place in the project's list. */
  readonly index: number;
  readonly name: string;
  readonly value: string;
  readonly kind: 'system' | 'user';
  /** The fonts and images that lie at its address. */
  readonly resources: string;
  /** Several images lie there. */
  readonly isAddressShared: boolean;
  /** What is wrong with any macro of this name. */
  readonly issues: readonly MacroIssue['code'][];
  /** The generated headers define the same name. */
  readonly hasAliasName: boolean;
}

export function buildMacroRows(
  macros: readonly MacroDef[],
  imageSettings: ImageSettingsMap,
  aliases: readonly ResourceAlias[],
  texts: Readonly<Record<MacroResource['type'] | 'comma', string>>,
): readonly MacroRow[] {
  // A duplicate is reported once for its name, not once per macro. Grouping by name puts that one
  // issue on every row that bears the name.
  const issues = groupBy(validateMacros(macros), ({ name }) => name);
  const imagesAt = groupVirtualImagesByMacro(macros, imageSettings);
  const aliasNames = new Set(aliases.map(({ name }) => name));
  return macros.map((macro, index) => {
    const { name, value, resource } = macro;
    // The macro's own image comes first and is listed even if no group holds it. The Set drops its
    // second mention when the group names it too.
    const ownImage = resource?.type === 'image' ? [resource.ref] : [];
    const images = [...new Set([...ownImage, ...(imagesAt.get(name) ?? [])])];
    const labels = [
      resource?.type === 'font' && `${texts.font}: ${resource.ref}`,
      images.length > 0 && `${texts.image}: ${images.join(texts.comma)}`,
    ];
    // Sharing is judged by the grouped virtual images alone: two paths under the name make it
    // true, while an own image outside the group doesn't count.
    return {
      index,
      name,
      value,
      kind: isSystemMacro(macro) ? 'system' : 'user',
      resources: labels.filter(Boolean).join(texts.comma),
      isAddressShared: (imagesAt.get(name)?.length ?? 0) > 1,
      issues: [...new Set(issues.get(name)?.map(({ code }) => code))],
      hasAliasName: aliasNames.has(name),
    };
  });
}

export function findMacroRows(rows: readonly MacroRow[], search: string): readonly MacroRow[] {
  return rows.filter(({ name, value, resources }) => isFound(search, [name, value, resources]));
}

export function findAliases(
  aliases: readonly ResourceAlias[],
  search: string,
): readonly ResourceAlias[] {
  return aliases.filter(({ name, source }) => isFound(search, [name, source]));
}
