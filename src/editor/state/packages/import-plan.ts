/*
 * Works out, without changing anything, what importing a package would do to a project under the
 * user's decisions. Components are planned first, since only the widgets of those that aren't
 * skipped determine which fonts, typographies, images and texts are needed. Typographies come
 * before fonts, whose plan takes them as input, and the issues are listed last from all of these
 * results. Texts are planned in this module, the other kinds by their own planners.
 */
import { ownValue } from '../../../base/own-value.ts';
import type { ComponentDef } from '../../../model/components/component-def.ts';
import type { ComponentPackage } from '../../../model/components/component-package.ts';
import { collectFontRefs } from '../../../model/resources/font-refs.ts';
import { collectImageRefs } from '../../../model/resources/image-refs.ts';
import type { I18nEntry } from '../../../model/texts/i18n-table.ts';
import { isNumberedTextKey, nextTextKey } from '../../../model/texts/translations.ts';
import { collectTextKeyRefs } from '../text-key-refs.ts';
import type { ImportContext, ImportLanguages } from './import-context.ts';
import { type ImportIssue, listImportIssues } from './import-issues.ts';
import { planComponentImportNames, type PlannedComponent } from './plan-components.ts';
import { planFontImport, type PlannedFont } from './plan-fonts.ts';
import { planImageImport, type PlannedImage } from './plan-images.ts';
import { type PlannedTypography, planTypographyImport } from './plan-typographies.ts';
import { sortedSet } from './tree-contents.ts';

/** What the user has chosen. Everything else is decided so that nothing in the project changes. */
export interface ImportDecisions {
  /** By the component's id in the package. */
  readonly components?: Readonly<Record<string, ComponentDecision>>;
  /** By path. 'default' takes back a "skip". */
  readonly images?: Readonly<Record<string, 'skip' | 'default'>>;
  /** For a Default typography that differs from the project's; else it is imported as a new one. */
  readonly defaultTypography?: 'as-new' | 'keep-target';
  /** Texts keep the names of fonts that neither the project nor the package has. */
  readonly keepMissingFonts?: boolean;
  /**
   * By the key in the package. It has an effect only when project and package both have the key
   * and the text isn't given a new key.
   */
  readonly i18nKeys?: Readonly<Record<string, 'overwrite' | 'keep'>>;
}

/**
 * 'import' has the same effect as no action at all: the component comes in under a free name. The
 * name is only a wish, and may be altered to be valid and free.
 */
export interface ComponentDecision {
  readonly name?: string;
  readonly action?: 'import' | 'overwrite' | 'skip';
}

/** What an import would do with each thing in a package. */
export interface ImportPlan {
  readonly components: readonly PlannedComponent[];
  readonly images: readonly PlannedImage[];
  readonly fonts: readonly PlannedFont[];
  readonly typographies: readonly PlannedTypography[];
  readonly i18n: ImportLanguages & { readonly entries: readonly PlannedText[] };
  readonly issues: readonly ImportIssue[];
  /** At least one component is not skipped. */
  readonly canImport: boolean;
  readonly targetDisplay: ImportContext['display'];
}

export interface PlannedText {
  readonly key: string;
  /** In the project; 'new' and 'unavailable' tell whether the package has it. */
  readonly status: 'exists' | 'new' | 'unavailable';
  /**
   * Only 'add' and 'overwrite' write to the project. 'drop' belongs to status 'unavailable', 'add'
   * to 'new', and the other two to 'exists'.
   */
  readonly action: 'keep' | 'overwrite' | 'add' | 'drop';
  /** The key that it gets in the project. */
  readonly targetKey: string;
}

export function planComponentImport(
  content: ComponentPackage,
  context: ImportContext,
  decisions: ImportDecisions,
): ImportPlan {
  const components = planComponentImportNames(content, context, decisions);
  const kept = keptComponents(content, components);
  // Everything below starts from these widgets, so assets used solely by skipped components are
  // neither planned nor reported.
  const widgets = kept.flatMap((component) => component.widgets);
  const fontRefs = collectFontRefs(widgets);
  const typographies = planTypographyImport(fontRefs, content, context, decisions);
  const fonts = planFontImport({ widgets, fontRefs, typographies }, content, context, decisions);
  const { i18n } = context;
  const keys = collectTextKeyRefs(widgets);
  // With translations off there are no entries, yet the keys are still handed to the issues, which
  // count them.
  const entries = i18n.enabled ? planTexts(keys, content, context, decisions) : [];
  return {
    components,
    images: planImageImport(content, collectImageRefs(widgets), context, decisions),
    fonts,
    typographies,
    i18n: { ...i18n, entries },
    issues: listImportIssues(
      { content, context, widgets, keys },
      { components, fonts, typographies, entries, droppedLanguages: droppedLanguages() },
    ),
    canImport: kept.length > 0,
    targetDisplay: context.display,
  };

  // Has to run after the entries are set, as it reads them from the enclosing function.
  function droppedLanguages(): readonly string[] {
    // A text that is kept or dropped writes no values, so it can't lose a language either.
    const written = entries.filter(({ action }) => action === 'add' || action === 'overwrite');
    const used = written.flatMap(({ key }) => {
      // Looked up by the package's key, not the target key, which may be a new one. Languages with
      // an empty value don't count: 'en' and 'de' filled in, for a project with only 'en', gives
      // 'de'.
      const { values = {} } = content.i18n.entries.find((entry) => entry.key === key) ?? {};
      return Object.keys(values).filter((language) => values[language]);
    });
    return sortedSet(used).filter((language) => !i18n.languages.includes(language));
  }
}

function keptComponents(
  content: ComponentPackage,
  planned: readonly PlannedComponent[],
): readonly ComponentDef[] {
  // Relies on the plan having the package's order. A component without a plan would count as kept.
  return content.components.filter((_, index) => planned[index]?.action !== 'skip');
}

function planTexts(
  keys: readonly string[],
  { i18n }: ComponentPackage,
  context: ImportContext,
  { i18nKeys = {} }: ImportDecisions,
): readonly PlannedText[] {
  const packaged = new Map(i18n.entries.map(({ key, values }) => [key, values]));
  // Includes all keys of this import besides the project's. Otherwise a newly made key could equal
  // one that a later text of the same package keeps.
  const taken = new Set([...context.i18n.texts.keys(), ...keys]);
  return keys.map((key) => {
    const [own, values] = [context.i18n.texts.get(key), packaged.get(key)];
    // The project lacks the key, so it can be used unchanged; without a packaged value there is
    // nothing to write.
    if (!own) {
      return values
        ? { key, status: 'new', action: 'add', targetKey: key }
        : { key, status: 'unavailable', action: 'drop', targetKey: key };
    }
    // Numbered keys can coincide by chance. If 'key_text_1' is 'Delete all' in the project and
    // 'Hello' in the package, the import adds 'key_text_2' instead of showing the wrong text. This
    // comes before the user's choice, so 'overwrite' has no effect on such a key.
    if (values && isNumberedTextKey(key) && !sharesText(own, values)) {
      const targetKey = nextTextKey(taken);
      // Reserves the new key, so the next text in need of one gets another.
      taken.add(targetKey);
      return { key, status: 'new', action: 'add', targetKey };
    }
    const overwrites = values !== undefined && i18nKeys[key] === 'overwrite';
    return { key, status: 'exists', action: overwrites ? 'overwrite' : 'keep', targetKey: key };
  });
}

/**
 * One equal, non-empty text in one language is enough: with 'Hello' on both sides for English, the
 * German texts may differ. If the project's entry has no text filled in, nothing is shared.
 */
const sharesText = (own: I18nEntry['values'], other: I18nEntry['values']): boolean =>
  Object.entries(own).some(([language, text]) => text && text === ownValue(other, language));
