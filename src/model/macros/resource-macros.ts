import { freeName } from '../naming/free-name.ts';
import type { ImageSettingsMap } from '../resources/image-settings.ts';
import type { Typography } from '../typographies/typography.ts';
import { isVectorVariant } from '../typographies/vector-settings.ts';
import type { MacroDef, MacroResource } from './macro-def.ts';
import {
  groupByResource,
  isSystemMacro,
  isVariantMacro,
  resourceKey,
  virtualImages,
} from './macro-lookup.ts';
import { resourceMacroBase } from './resource-macro-names.ts';

/** The system macros of a resource that lies at an address. */
const suffixes = { font: ['DATA', 'SIZE'], image: ['DATA'] } as const;

/**
 * Brings the system macros in step with the fonts and images that are stored at an address. The
 * project still lists an image whose file is away for a while, and the address typed for it stays.
 */
export function syncResourceMacros(
  macros: readonly MacroDef[],
  typographies: readonly Typography[],
  imageSettings?: ImageSettingsMap,
  listedImages: readonly string[] = [],
): readonly MacroDef[] {
  const fonts = typographies
    .flatMap(({ variants }) => variants)
    .filter((variant) => isVectorVariant(variant) && variant.vectorSource === 'virtual')
    .map(({ fontFile }): MacroResource => ({ type: 'font', ref: fontFile }));
  const isAway = (path: string) => listedImages.includes(path) && !imageSettings?.[path];
  const images = imageSettings
    ? [...virtualImages(imageSettings), ...imagesWithMacros(macros.filter(hasValue)).filter(isAway)]
    : imagesWithMacros(macros);
  return rebuildResourceMacros(macros, [
    ...fonts,
    ...images.map((ref): MacroResource => ({ type: 'image', ref })),
  ]);
}

const hasValue = ({ value }: MacroDef) => value.trim() !== '';

/** Stands in where the settings of images aren't known. */
function imagesWithMacros(macros: readonly MacroDef[]): readonly string[] {
  return macros
    .filter(isSystemMacro)
    .flatMap(({ resource }) => (resource?.type === 'image' ? [resource.ref] : []));
}

/** Gives each resource its system macros, with the values that were typed into them before. */
function rebuildResourceMacros(
  macros: readonly MacroDef[],
  resources: readonly MacroResource[],
): readonly MacroDef[] {
  const userMacros = macros.filter((macro) => !isSystemMacro(macro));
  const previous = groupByResource(macros.filter(isSystemMacro));
  const taken = new Set(userMacros.map(({ name }) => name));
  const systemMacros: MacroDef[] = [];
  const distinct = new Map(resources.map((resource) => [resourceKey(resource), resource]));
  for (const [key, resource] of distinct) {
    const known = previous.get(key) ?? [];
    const baseMacros = newBaseMacros(resource, known, taken);
    for (const macro of [...baseMacros, ...known.filter(isVariantMacro)]) {
      if (taken.has(macro.name)) continue;
      taken.add(macro.name);
      systemMacros.push(macro);
    }
  }
  return [...systemMacros, ...userMacros];
}

function newBaseMacros(
  { type, ref }: MacroResource,
  known: readonly MacroDef[],
  taken: ReadonlySet<string>,
): readonly MacroDef[] {
  const stem = freeName(resourceMacroBase(type, ref), (name) =>
    suffixes[type].some((suffix) => taken.has(`${name}_${suffix}`)),
  );
  const knownBase = known.filter((macro) => !isVariantMacro(macro));
  return suffixes[type].map((suffix) => ({
    name: `${stem}_${suffix}`,
    value: knownBase.find(({ name }) => name.endsWith(`_${suffix}`))?.value ?? '',
    kind: 'system',
    resource: { type, ref },
  }));
}
