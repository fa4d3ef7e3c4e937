/** The groups of arrays that a firmware can move into another section, each by its macro. */
const placementParts = ['BITMAP', 'GLYPH', 'UNICODE', 'CMAP', 'KERN'] as const;

/** The names of a C font's arrays, by the part that each belongs to. */
const partPatterns: readonly (readonly [(typeof placementParts)[number], RegExp])[] = [
  ['BITMAP', /^glyph_bitmap$/],
  ['GLYPH', /^glyph_dsc$/],
  ['UNICODE', /^unicode_list_\d+$/],
  ['CMAP', /^(cmaps|glyph_id_ofs_list_\d+)$/],
  ['KERN', /^kern_(pair_glyph_ids|pair_values|(left|right)_class_mapping|class_values)$/],
];

/** Puts a macro before each array of a C font. They are empty unless the firmware defines them. */
export function addFontPlacementMacros(text: string): string {
  const placed = text.replace(
    /^static (?:LV_ATTRIBUTE_LARGE_CONST )?const (\w+) (\w+)\[\]/gm,
    (declaration, type: string, name: string) => {
      const part = partPatterns.find(([, pattern]) => pattern.test(name))?.[0];
      if (!part) return declaration;
      return `static FONT_ATTRIBUTE_${part} FONT_ATTRIBUTE_${part}_EXT const ${type} ${name}[]`;
    },
  );
  // Behind the last include, and behind the #endif of a choice between two.
  return placed.replace(
    /^(?:[^]*\n)?#include.*\n(?:#endif.*\n)?/,
    (start) => `${start}\n${placementDefaults}`,
  );
}

const placementDefaults = [
  '/* Font data placement macros; predefine them to relocate the arrays. */',
  ...placementParts
    .flatMap((part) => [`FONT_ATTRIBUTE_${part}`, `FONT_ATTRIBUTE_${part}_EXT`])
    .flatMap((macro) => [`#ifndef ${macro}`, `#define ${macro}`, '#endif']),
  '',
].join('\n');
