import type { MacroDef } from './macro-def.ts';
import { groupByResource, isSystemMacro, isVariantMacro, resourceKey } from './macro-lookup.ts';

/** The address macro that an image's copy at another size needs. */
export interface VariantMacro {
  readonly ref: string;
  readonly variant: string;
  readonly name: string;
}

/** Replaces the macros of all image variants. The ones that stay keep their values. */
export function mergeVariantMacros(
  macros: readonly MacroDef[],
  variantMacros: readonly VariantMacro[],
): readonly MacroDef[] {
  const values = new Map(macros.filter(isVariantMacro).map(({ name, value }) => [name, value]));
  const kept = macros.filter((macro) => !isVariantMacro(macro));
  const taken = new Set(kept.map(({ name }) => name));
  const wanted = variantMacros.flatMap(({ ref, variant, name }): MacroDef[] => {
    if (taken.has(name)) return [];
    taken.add(name);
    const resource = { type: 'image', ref, variant } as const;
    return [{ name, value: values.get(name) ?? '', kind: 'system', resource }];
  });
  return insertBehindImages(kept, wanted);
}

/** Variants whose image has no macro of its own go behind the last system macro. */
function insertBehindImages(
  macros: readonly MacroDef[],
  variants: readonly MacroDef[],
): readonly MacroDef[] {
  const waiting = new Map(groupByResource(variants));
  const placed = macros.flatMap((macro) => {
    if (!isSystemMacro(macro) || !macro.resource) return [macro];
    const key = resourceKey(macro.resource);
    const own = waiting.get(key) ?? [];
    waiting.delete(key);
    return [macro, ...own];
  });
  const firstUserMacro = placed.findIndex((macro) => !isSystemMacro(macro));
  const end = firstUserMacro === -1 ? placed.length : firstUserMacro;
  return placed.toSpliced(end, 0, ...[...waiting.values()].flat());
}
