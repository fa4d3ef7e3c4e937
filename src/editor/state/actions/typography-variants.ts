import { type Change, changeFields, each, patchFields } from '../../../base/change-fields.ts';
import { filterSame } from '../../../base/lists.ts';
import { withFontFormat } from '../../../model/typographies/prebuilt-font.ts';
import type { Typography, TypographyVariant } from '../../../model/typographies/typography.ts';
import {
  baseTypographyVariant,
  findTypography,
  findVariantsUsingFont,
  type VariantRef,
} from '../../../model/typographies/typography-lookup.ts';
import {
  sameVectorSettings,
  vectorRenderFields,
} from '../../../model/typographies/vector-settings.ts';
import type { Answered } from '../action.ts';
import type { DesignState } from '../design-state.ts';
import { editTypographies, projectTypographies } from '../typography-edits.ts';

/** Starts with what has served the language so far. */
export function addTypographyVariant(
  state: DesignState,
  id: string,
  language: string,
): DesignState {
  return editTypography(state, id, (typography) => {
    const base = baseTypographyVariant(typography);
    if (!language || !base || findVariant(typography, language)) return typography;
    return { ...typography, variants: [...typography.variants, { ...base, language }] };
  });
}

/** The base variant stays: it serves every language without its own. */
export function removeTypographyVariant(
  state: DesignState,
  id: string,
  language: string,
): DesignState {
  if (!language) return state;
  return editTypography(state, id, (typography) =>
    changeFields(typography, {
      variants: (variants) => filterSame(variants, (variant) => variant.language !== language),
    }),
  );
}

export function updateTypographyVariant(
  state: DesignState,
  id: string,
  language: string,
  patch: Partial<TypographyVariant>,
): DesignState {
  const mergeKey = `typo:${id}:${language}:${Object.keys(patch).join(',')}`;
  return editTypographies(state, patchVariants([{ id, language, patch }]), mergeKey);
}

export interface VariantPatch extends VariantRef {
  readonly patch: Partial<TypographyVariant>;
}

export function updateTypographyVariants(
  state: DesignState,
  patches: readonly VariantPatch[],
): DesignState {
  return editTypographies(state, patchVariants(patches));
}

/**
 * Gives the other variants of the same font file, or those of them that are listed, the vector
 * settings of this one. Answers how many needed it.
 */
export function syncTypographyFontSettings(
  state: DesignState,
  id: string,
  language: string,
  targets?: readonly VariantRef[],
): Answered<number> {
  const typographies = projectTypographies(state);
  const typography = findTypography(typographies, id);
  const source = typography && findVariant(typography, language);
  if (!source) return { state, answer: 0 };

  const patch = vectorRenderFields(source);
  const patches = findVariantsUsingFont(typographies, source.fontFile, { id, language })
    .filter(({ variant }) => !sameVectorSettings(variant, source))
    .map(({ typographyId, variant }) => ({ id: typographyId, language: variant.language, patch }))
    .filter((wanted) => !targets || targets.some((target) => isSameVariant(target, wanted)));
  return { state: updateTypographyVariants(state, patches), answer: patches.length };
}

function isSameVariant(a: VariantRef, b: VariantRef): boolean {
  return a.id === b.id && a.language === b.language;
}

function editTypography(state: DesignState, id: string, edit: Change<Typography>): DesignState {
  return editTypographies(
    state,
    each((typography) => (typography.id === id ? edit(typography) : typography)),
  );
}

function patchVariants(patches: readonly VariantPatch[]): Change<readonly Typography[]> {
  return each((typography) =>
    changeFields(typography, {
      variants: each((variant) =>
        patches
          .filter((patch) => isSameVariant(patch, { ...variant, id: typography.id }))
          .reduce((patched, { patch }) => withFontFormat(patchFields(patched, patch)), variant),
      ),
    }),
  );
}

function findVariant({ variants }: Typography, language: string): TypographyVariant | undefined {
  return variants.find((variant) => variant.language === language);
}
