import { isSameList } from '../../base/lists.ts';
import type { ImageSettingsMap } from '../resources/image-settings.ts';
import type { MacroDef, MacroResource } from './macro-def.ts';

/** A macro without a kind was not made by the tool: it counts as the user's and stays. */
export function isSystemMacro(macro: MacroDef): boolean {
  return macro.kind === 'system';
}

/** Holds the address of an image's copy at another size. */
export function isVariantMacro(macro: MacroDef): boolean {
  return isSystemMacro(macro) && Boolean(macro.resource?.variant);
}

/** The macro that holds the address of a resource. */
export function findResourceDataMacro(
  macros: readonly MacroDef[],
  type: MacroResource['type'],
  ref: string,
): string | undefined {
  return macros.find(
    (macro) =>
      isSystemMacro(macro) &&
      macro.resource?.type === type &&
      macro.resource.ref === ref &&
      !isVariantMacro(macro) &&
      macro.name.endsWith('_DATA'),
  )?.name;
}

/** The images at each address macro. Two or more of them share their address. */
export function groupVirtualImagesByMacro(
  macros: readonly MacroDef[],
  imageSettings: ImageSettingsMap,
): ReadonlyMap<string, readonly string[]> {
  const groups = new Map<string, readonly string[]>();
  for (const path of virtualImages(imageSettings)) {
    const ownMacro = imageSettings[path]?.storage?.macro?.trim();
    const macro = ownMacro || findResourceDataMacro(macros, 'image', path);
    if (macro) groups.set(macro, [...(groups.get(macro) ?? []), path]);
  }
  return groups;
}

/** The images that are read at an address instead of being compiled in. */
export function virtualImages(imageSettings: ImageSettingsMap): readonly string[] {
  return Object.entries(imageSettings)
    .filter(([, { storage }]) => storage?.source === 'virtual')
    .map(([path]) => path);
}

export function macrosEqual(a: readonly MacroDef[], b: readonly MacroDef[]): boolean {
  return isSameList(a, b, isSameMacro);
}

function isSameMacro(a: MacroDef, b: MacroDef): boolean {
  return (
    a.name === b.name &&
    a.value === b.value &&
    a.kind === b.kind &&
    a.resource?.type === b.resource?.type &&
    a.resource?.ref === b.resource?.ref &&
    a.resource?.variant === b.resource?.variant
  );
}

/** The macros of each resource, its variants included, under its `resourceKey`. */
export function groupByResource(
  macros: readonly MacroDef[],
): ReadonlyMap<string, readonly MacroDef[]> {
  const groups = new Map<string, readonly MacroDef[]>();
  for (const macro of macros) {
    if (!macro.resource) continue;
    const key = resourceKey(macro.resource);
    groups.set(key, [...(groups.get(key) ?? []), macro]);
  }
  return groups;
}

export function resourceKey({ type, ref }: MacroResource): string {
  return `${type}:${ref}`;
}
