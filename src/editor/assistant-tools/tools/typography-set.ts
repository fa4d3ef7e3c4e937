/*
 * Sets, renames and removes typographies on a draft, for the assistant's tool and for the applying
 * of a theme. A batch is either all set or all rename and remove, because only set can be undone.
 * The operations run in order, each on the state the one before left, and report which variants
 * they touched. From those reports and the final state come the warnings about missing glyphs and
 * about fonts stored in differing ways. A variant is addressed by typography id and language,
 * where the empty language means the base style.
 */
import type { ArgsOf } from '../../../assistant/catalogue/catalogue.ts';
import { missingGlyphs } from '../../../design-kit/checks/device/glyphs.ts';
import { isCjkText } from '../../../design-kit/text/text-size.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { defaultTypographyId } from '../../../model/typographies/default-typography.ts';
import { defaultPresetFont } from '../../../model/typographies/preset-fonts.ts';
import type { Typography, TypographyVariant } from '../../../model/typographies/typography.ts';
import {
  baseTypographyVariant,
  findTypography,
  findVariantsUsingFont,
  type VariantRef,
} from '../../../model/typographies/typography-lookup.ts';
import { typographyMacroName } from '../../../model/typographies/typography-macro-names.ts';
import {
  hasVectorFields,
  isVectorVariant,
  sameVectorSettings,
} from '../../../model/typographies/vector-settings.ts';
import { isSameValue } from '../../state/same-value.ts';
import { projectTypographies } from '../../state/typography-edits.ts';
import type { Draft } from '../draft.ts';
import { requireProject } from '../finding.ts';
import { invalidArgument, toolFailure } from '../tool-failure.ts';
import type { EditHandler } from '../tool-handlers.ts';
import { describeExtraChars, fontPatch } from '../typography-fields.ts';

export const typographySet: EditHandler<'typography_set'> = (draft, { operations, dryRun }) => {
  // The summary is made inside the function, so in a dry run it still shows the rehearsed state.
  const run = () => ({
    ...setTypographies(draft, operations),
    typographies: projectTypographies(draft.getState()).map(summarizeTypography),
  });
  const { changes, typographies, warnings, isChanged } = dryRun ? draft.rehearse(run) : run();
  // False for a dry run, and also when the operations left everything as it was.
  return {
    applied: !dryRun && isChanged,
    ...(dryRun && { dryRun }),
    changed: isChanged,
    changes,
    typographies,
    ...(warnings.length > 0 && { warnings }),
    next: 'Use widget_set_style with text_font "typo:<id>" to apply a typography to widgets.',
    undo: changes.some(({ op }) => op !== 'set')
      ? lastingChanges
      : 'All set operations are one undo step.',
  };
};

const lastingChanges = 'Rename and remove cannot be undone with Ctrl+Z.';

export type TypographyOperation = ArgsOf<'typography_set'>['operations'][number];

interface TypographyChange {
  readonly op: TypographyOperation['op'];
  readonly id: string;
  readonly newId?: string;
}

/**
 * What a caller learns of a batch; the theme tool uses only the warnings, while typographySet
 * passes all of it on.
 */
export interface TypographyChanges {
  readonly changes: readonly TypographyChange[];
  readonly warnings: readonly string[];
  readonly isChanged: boolean;
}

/** Carries them out one after the other, and tells what the client should know of the outcome. */
export function setTypographies(
  draft: Draft,
  operations: readonly TypographyOperation[],
): TypographyChanges {
  // Kept for the comparison at the end, which looks at the whole list and not at the single
  // operations.
  const before = projectTypographies(draft.getState());
  const hasLasting = operations.some(({ op }) => op !== 'set');
  // Checked before the first operation, so a mixed batch changes nothing. In one call, part of it
  // could be undone and part could not.
  if (hasLasting && operations.some(({ op }) => op === 'set')) {
    throw invalidArgument(
      'rename/remove cannot be combined with set in one call.',
      'Rename and remove cannot be undone with Ctrl+Z while set can; send them as separate calls.',
    );
  }
  const done = operations.map((operation, index) => {
    // Errors name the operation by its place, counted from 0, so that the client finds the one to
    // correct.
    const path = `operations[${index}]`;
    switch (operation.op) {
      case 'set':
        return setTypography(draft, operation, path);
      case 'rename':
        return { change: renameTypography(draft, operation, path) };
      case 'remove':
        return { change: removeTypography(draft, operation, path) };
    }
  });
  const project = requireProject(draft.getState());
  const after = projectTypographies(draft.getState());
  // Rename and remove report no variant, so they lead to no font warnings.
  const touched = done.flatMap(({ touched: variant }) => variant ?? []);
  const restored = done.flatMap(({ touched: variant, isRestored }) =>
    variant && isRestored ? variant : [],
  );
  return {
    changes: done.map(({ change }) => change),
    warnings: [
      ...done.flatMap(({ warnings = [] }) => warnings),
      ...missingGlyphWarnings(project, after, touched),
      ...(hasLasting ? [lastingChanges] : []),
      ...sharedFontWarnings(after, restored),
    ],
    isChanged: !isSameValue(before, after),
  };
}

interface Done {
  readonly change: TypographyChange;
  readonly warnings?: readonly string[];
  readonly touched?: VariantRef;
  /** How the font is stored or drawn has changed. */
  readonly isRestored?: boolean;
}

/**
 * Creates the typography and the language variant if they are missing, then changes the variant.
 * The existence of each is noted before its creation, because afterwards the two cases look the
 * same.
 */
function setTypography(draft: Draft, operation: TypographyOperation, path: string): Done {
  const { op, id, newId, language = '' } = operation;
  if (newId !== undefined) throw invalidArgument(`${path}.newId is only for op "rename".`);
  const project = requireProject(draft.getState());
  checkLanguage(project, language, path);
  // A function and not a value, since every design call may replace the state and an earlier
  // result would be out of date.
  const find = () => findTypography(projectTypographies(draft.getState()), id);
  const isNew = !find();
  if (isNew) {
    checkId(projectTypographies(draft.getState()), id, `${path}.id`);
    draft.design.addTypography(id);
  }
  // Asked after the typography was added, which may have brought this variant with it. Only a
  // variant still missing is added.
  const isNewVariant = !variantOf(find(), language);
  if (isNewVariant) draft.design.addTypographyVariant(id, language);
  // The starting point for both the patch and the comparison below. For a new variant it holds the
  // values it was created with.
  const variant = variantOf(find(), language);
  if (!variant) throw new Error(`The typography ${id} was not made.`);

  const { patch, warnings } = fontPatch(operation, variant, project, path);
  draft.design.updateTypographyVariant(id, language, patch);
  const changed = { ...variant, ...variantOf(find(), language) };
  // Lists the fields that really have another value now, not those that were sent. A size of 16
  // set to 16 does not appear.
  const fields = (Object.keys(changed) as (keyof TypographyVariant)[]).filter(
    (field) => changed[field] !== variant[field],
  );
  // A new typography is reported as created only; variantCreated is for a new language on an
  // existing one.
  return {
    change: {
      op,
      id,
      ...(language && { language }),
      ...(isNew && { created: true }),
      ...(isNewVariant && !isNew && { variantCreated: true }),
      ...(fields.length > 0 && { set: fields }),
    },
    warnings,
    touched: { id, language },
    isRestored: hasVectorFields(Object.fromEntries(fields.map((field) => [field, true]))),
  };
}

/**
 * Matches the language exactly, and the empty string finds the base style.
 */
const variantOf = (typography: Typography | undefined, language: string) =>
  typography?.variants.find((variant) => variant.language === language);

/**
 * The base style needs no project language, so an empty string passes at once. The error lists at
 * most 20 codes to stay short.
 */
function checkLanguage({ i18n }: ProjectDocument, language: string, path: string): void {
  const codes = i18n?.languages.map(({ code }) => code) ?? [];
  if (!language || codes.includes(language)) return;
  throw invalidArgument(
    `${path}.language: "${language}" is not a language of the project.`,
    codes.length > 0
      ? `Project languages: ${codes.slice(0, 20).join(', ')}. Use "" for the base style, or add the language with i18n_set_entries first.`
      : 'The project has no languages. Use "" for the base style, or add languages with i18n_set_entries first.',
  );
}

/** `others`: those that could take its name in C. */
function checkId(others: readonly Typography[], id: string, path: string): void {
  if (findTypography(others, id)) {
    throw invalidArgument(
      `${path}: typography "${id}" already exists.`,
      'Pick another id, or use op "set" to change the existing one.',
    );
  }
  // Different ids can still give the same name in C, where punctuation and letter case do not keep
  // them apart, and two typographies must not share one.
  const macroName = typographyMacroName(id);
  const other = others.find((each) => typographyMacroName(each.id) === macroName);
  if (!other) return;
  throw invalidArgument(
    `${path}: "${id}" maps to the same C name (${macroName}) as "${other.id}".`,
    'Pick an id that differs in more than punctuation or letter case.',
  );
}

/**
 * The checks go from the argument itself to the existing typography and then to the new id, and
 * the draft is changed only after all have passed.
 */
function renameTypography(
  draft: Draft,
  { op, id, newId }: TypographyOperation,
  path: string,
): TypographyChange {
  if (newId === undefined) throw invalidArgument(`${path}.newId is required for op "rename".`);
  const typographies = requireRemovable(draft, id, path, 'renamed');
  if (newId === id) throw invalidArgument(`${path}.newId is the same as the current id.`);
  // The typography itself is left out, so an id may change in letter case alone although its C
  // name stays the same.
  const others = typographies.filter((typography) => typography.id !== id);
  checkId(others, newId, `${path}.newId`);
  draft.design.renameTypography(id, newId);
  return { op, id, newId };
}

function removeTypography(
  draft: Draft,
  { op, id }: TypographyOperation,
  path: string,
): TypographyChange {
  requireRemovable(draft, id, path, 'removed');
  draft.design.removeTypography(id);
  return { op, id };
}

/**
 * Refuses the default typography before looking anything up, then requires that the id exists. The
 * list is returned so that a rename can check the new id against the same state.
 */
function requireRemovable(
  draft: Draft,
  id: string,
  path: string,
  what: 'renamed' | 'removed',
): readonly Typography[] {
  if (id === defaultTypographyId) {
    throw invalidArgument(`${path}.id: "${defaultTypographyId}" cannot be ${what}.`);
  }
  const typographies = projectTypographies(draft.getState());
  if (findTypography(typographies, id)) return typographies;
  throw toolFailure(
    'not-found',
    `${path}.id: typography "${id}" does not exist.`,
    `Existing: ${typographies.map((typography) => typography.id).join(', ')}.`,
  );
}

const isSameVariant = (a: VariantRef, b: VariantRef) => a.id === b.id && a.language === b.language;
/**
 * The base style is named "Body" alone, an override "Body" (zh): an empty language adds nothing to
 * the text.
 */
const nameVariant = ({ id, language }: VariantRef) => `"${id}"${language && ` (${language})`}`;

/**
 * Looks only at variants touched by this batch, so older problems elsewhere in the project are not
 * repeated with every call.
 */
function missingGlyphWarnings(
  project: ProjectDocument,
  typographies: readonly Typography[],
  touched: readonly VariantRef[],
): readonly string[] {
  if (touched.length === 0) return [];
  const letters = cjkLetters(project);
  const lacking = (font: Parameters<typeof missingGlyphs>[1]) => missingGlyphs(letters, font);
  return typographies.flatMap(({ id, variants }) =>
    variants.flatMap((variant) => {
      const { language, fontFile } = variant;
      if (!touched.some((other) => isSameVariant(other, { id, language }))) return [];
      // Only the first missing letter is taken, as one example is enough for the warning.
      const [missing] = lacking({ fontFile, isVector: isVectorVariant(variant) });
      if (missing === undefined) return [];
      // The default font is recommended only if it has all the letters that the project needs.
      const isInDefault = lacking({ fontFile: defaultPresetFont }).length === 0;
      return `${nameVariant({ id, language })} uses ${fontFile}, which has no glyphs for Chinese, Japanese or Korean text of the project, such as "${missing}"; it would show as blank boxes. Use ${isInDefault ? `${defaultPresetFont} or ` : ''}an imported CJK font, or give the CJK languages their own override.`;
    }),
  );
}

/** What the project shows of Chinese, Japanese and Korean, or will show in its languages. */
function cjkLetters({ i18n, screens, components }: ProjectDocument): string {
  // Only the first two letters of a code count, so "zh-CN" leads to the sample for "zh". Codes
  // outside the table add nothing.
  const ofLanguages = (i18n?.languages ?? []).map(
    ({ code }) => cjkSamples[code.slice(0, 2).toLowerCase()] ?? '',
  );
  // Turning the parts into JSON reaches texts at any depth without knowing the widgets. The set
  // keeps each character once, and the filter below removes the property names and punctuation
  // that come along.
  const shown = new Set(JSON.stringify([screens, components, i18n?.entries]));
  return [...shown, ...ofLanguages].filter(isCjkText).join('');
}

/**
 * One letter stands for each language, so a font is tested even before any text has been
 * translated.
 */
const cjkSamples: Readonly<Record<string, string>> = { zh: '中', ja: 'あ', ko: '한' };

/**
 * Compares each variant whose vector fields changed with the others that use the same font file,
 * and warns if their settings differ.
 */
function sharedFontWarnings(
  typographies: readonly Typography[],
  restored: readonly VariantRef[],
): readonly string[] {
  return restored.flatMap((ref) => {
    const variant = variantOf(findTypography(typographies, ref.id), ref.language);
    // A variant that is not in the final list has nothing to compare.
    if (!variant) return [];
    const { fontFile } = variant;
    const others = findVariantsUsingFont(typographies, fontFile, ref).filter(
      (other) => !sameVectorSettings(other.variant, variant),
    );
    // One typography can have several differing variants: three rows may come from two ids. The
    // text therefore counts the rows and names each id once.
    const ids = [...new Set(others.map(({ typographyId }) => typographyId))];
    return others.length > 0
      ? `${nameVariant(ref)} now differs in type or vector storage from ${others.length} other typography row(s) using ${fontFile} (${ids.join(', ')}). Rows that share a font file normally use the same renderMode and vector settings; set them the same unless the difference is intended.`
      : [];
  });
}

/**
 * Fonts and sizes are those of the base style, with overrides given only by language. Without a
 * base style these fields are undefined and the mode is reported as bitmap.
 */
function summarizeTypography(typography: Typography) {
  const base = baseTypographyVariant(typography);
  const isVector = base !== undefined && isVectorVariant(base);
  return {
    id: typography.id,
    fontFile: base?.fontFile,
    size: base?.size,
    bpp: base?.bpp,
    renderMode: isVector ? 'vector' : 'bitmap',
    ...(isVector && { vectorSource: base.vectorSource ?? 'direct' }),
    languageOverrides: typography.variants.flatMap(({ language }) => language || []),
    ...describeExtraChars(typography),
  };
}
