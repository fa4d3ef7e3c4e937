import type { ArgsOf } from '../../../assistant/catalogue/catalogue.ts';
import { firstNames } from '../../../base/first-names.ts';
import { ownValue } from '../../../base/own-value.ts';
import { keyEnumName, langEnumName } from '../../../model/texts/enum-names.ts';
import { createDefaultI18n } from '../../../model/texts/i18n-defaults.ts';
import type { I18nEntry, I18nLanguage, I18nTable } from '../../../model/texts/i18n-table.ts';
import { collectTextKeyUsage } from '../../../model/texts/text-bindings.ts';
import { textSetterTable } from '../../../model/texts/text-setters.ts';
import type { Draft } from '../draft.ts';
import { requireProject, requireWidget } from '../finding.ts';
import { invalidArgument, toolFailure } from '../tool-failure.ts';
import type { EditHandler } from '../tool-handlers.ts';

type Args = ArgsOf<'i18n_set_entries'>;

export const i18nSetEntries: EditHandler<'i18n_set_entries'> = (draft, { dryRun, ...args }) => {
  const run = () => {
    const edit = new TranslationEdit(draft);
    edit.apply(args);
    return { edit, table: edit.table, useMultiLanguage: edit.useMultiLanguage };
  };
  const { edit, table, useMultiLanguage } = dryRun ? draft.rehearse(run) : run();
  const { languages, fallbackLanguage, startupLanguage, entries } = table;
  const { changes, overwritten, removedEntries, removedLanguages, warnings } = edit;
  const changed = edit.isChanged;
  return {
    applied: !dryRun && changed,
    ...(dryRun && { dryRun }),
    changed,
    changes,
    useMultiLanguage,
    languages: languages.map(({ code, displayName }) => ({ code, displayName })),
    fallbackLanguage,
    ...(startupLanguage && { startupLanguage }),
    entryCount: entries.length,
    overwritten: overwritten.slice(0, maxListed),
    ...(overwritten.length > maxListed && { overwrittenOmitted: overwritten.length - maxListed }),
    removedEntries: removedEntries.slice(0, maxListed),
    ...(removedEntries.length > maxListed && {
      removedEntriesOmitted: removedEntries.length - maxListed,
    }),
    ...(removedLanguages.length > 0 && { removedLanguages }),
    ...(warnings.length > 0 && { warnings }),
    undo: 'Language and key changes cannot be undone with Ctrl+Z; widget bindings are one undo step.',
  };
};

const maxListed = 50;

/** Carries out one call, and remembers what the client could want to restore. */
class TranslationEdit {
  readonly #draft: Draft;
  readonly changes = {
    languagesAdded: 0,
    languagesUpdated: 0,
    languagesRemoved: 0,
    languagesReordered: false,
    entriesCreated: 0,
    entriesUpdated: 0,
    entriesRenamed: 0,
    entriesRemoved: 0,
    bindings: 0,
  };
  readonly overwritten: object[] = [];
  readonly removedEntries: I18nEntry[] = [];
  readonly removedLanguages: object[] = [];
  readonly warnings: string[] = [];
  isChanged = false;

  constructor(draft: Draft) {
    this.#draft = draft;
  }

  get table(): I18nTable {
    return requireProject(this.#draft.getState()).i18n ?? createDefaultI18n();
  }

  get useMultiLanguage(): boolean {
    return requireProject(this.#draft.getState()).settings?.useMultiLanguage ?? false;
  }

  /** In the order that clients are told. */
  apply({ enableMultiLanguage, languages = {}, entries = {}, bind = [] }: Args): void {
    const { design } = this.#draft;
    if (enableMultiLanguage !== undefined && enableMultiLanguage !== this.useMultiLanguage) {
      design.setUseMultiLanguage(enableMultiLanguage);
      this.isChanged = true;
    }
    languages.add?.forEach((language, i) => this.#addLanguage(language, `languages.add[${i}]`));
    languages.update?.forEach((language, i) =>
      this.#updateLanguage(language, `languages.update[${i}]`),
    );
    entries.set?.forEach((entry, i) => this.#setEntry(entry, `entries.set[${i}] (${entry.key})`));
    entries.rename?.forEach((names, i) => this.#renameEntry(names, `entries.rename[${i}]`));
    entries.remove?.forEach((key, i) => this.#removeEntry(key, `entries.remove[${i}]`));
    this.#removeLanguages(languages.remove ?? []);
    if (languages.order) this.#orderLanguages(languages.order);
    this.#chooseLanguages(languages);
    bind.forEach((binding, i) => this.#bind(binding, `bind[${i}]`));
    if (!this.useMultiLanguage) {
      this.warnings.push(
        'Multi-language is switched off for this project, so no multi-language code is generated. Pass enableMultiLanguage: true to use these translations.',
      );
    }
    if (languages.add?.some(({ code }) => !this.#isTranslated(code))) {
      this.warnings.push(
        'New languages have no translations yet; missing texts fall back to the fallback language. Fill them with entries.set.',
      );
    }
  }

  /** Texts of a new language may come in the same call. */
  #isTranslated(code: string): boolean {
    const { entries } = this.table;
    return entries.length > 0 && entries.every(({ values }) => ownValue(values, code));
  }

  #count(change: Exclude<keyof TranslationEdit['changes'], 'languagesReordered'>): void {
    this.changes[change]++;
    this.isChanged = true;
  }

  #addLanguage({ code, displayName }: I18nLanguage, place: string): void {
    const enumName = langEnumName(code);
    const { languages } = this.table;
    if (languages.some((language) => langEnumName(language.code) === enumName)) {
      throw invalidArgument(
        `${place}: language "${code}" already exists or maps to the same C name (${enumName}).`,
        `Existing languages: ${this.#listLanguages()}`,
      );
    }
    this.#draft.design.addLanguage({
      code,
      displayName: this.#checkDisplayName(displayName, place),
    });
    this.#count('languagesAdded');
  }

  #updateLanguage({ code, displayName }: I18nLanguage, place: string): void {
    const language = this.#requireLanguage(code, place);
    const name = this.#checkDisplayName(displayName, place, code);
    if (name === language.displayName) return;
    this.#draft.design.updateLanguage(code, { displayName: name });
    this.#count('languagesUpdated');
  }

  #checkDisplayName(displayName: string, place: string, ownCode?: string): string {
    const name = displayName.trim();
    if (!name) throw invalidArgument(`${place}: displayName is empty.`);
    const isTaken = this.table.languages.some(
      (language) =>
        language.code !== ownCode &&
        language.displayName.trim().toLowerCase() === name.toLowerCase(),
    );
    if (isTaken) throw invalidArgument(`${place}: another language is already called "${name}".`);
    return name;
  }

  #requireLanguage(code: string, place: string): I18nLanguage {
    const language = this.table.languages.find((each) => each.code === code);
    if (language) return language;
    throw toolFailure(
      'not-found',
      `${place}: language "${code}" does not exist.`,
      `Existing languages: ${this.#listLanguages()}. Add it with languages.add first.`,
    );
  }

  #listLanguages(): string {
    const names = this.table.languages.map(({ code, displayName }) => `${code} (${displayName})`);
    return names.join(', ') || '(none)';
  }

  #setEntry({ key, values }: I18nEntry, place: string): void {
    const texts = Object.entries(values);
    for (const [code, text] of texts) {
      this.#requireLanguage(code, place);
      if (text.includes('\0')) {
        throw invalidArgument(`${place}.${code}: the text contains a NUL character.`);
      }
    }
    const entry = this.#findEntry(key);
    if (!entry) {
      this.#checkKeyName(key, place);
      this.#draft.design.addTranslationEntry(key, values);
      return this.#count('entriesCreated');
    }
    const changed = texts.filter(([code, text]) => (ownValue(entry.values, code) ?? '') !== text);
    for (const [language, text] of changed) {
      const previous = ownValue(entry.values, language);
      if (previous) this.overwritten.push({ key, language, previous });
      this.#draft.design.setTranslationValue(key, language, text);
    }
    if (changed.length > 0) this.#count('entriesUpdated');
  }

  #findEntry(key: string): I18nEntry | undefined {
    return this.table.entries.find((entry) => entry.key === key);
  }

  #requireEntry(key: string, place: string): I18nEntry {
    const entry = this.#findEntry(key);
    if (entry) return entry;
    const keys = this.table.entries.slice(0, 30).map((each) => each.key);
    throw toolFailure(
      'not-found',
      `${place}: key "${key}" does not exist.`,
      `Existing keys: ${keys.join(', ') || '(none)'}.`,
    );
  }

  #checkKeyName(key: string, place: string, ownKey?: string): void {
    const enumName = keyEnumName(key);
    const other = this.table.entries.find(
      (entry) => entry.key !== ownKey && keyEnumName(entry.key) === enumName,
    );
    if (!other) return;
    throw invalidArgument(
      `${place}: key "${key}" maps to the same C name (${enumName}) as the existing key "${other.key}".`,
      'Use a key that differs by more than punctuation or case.',
    );
  }

  #renameEntry({ from, to }: { readonly from: string; readonly to: string }, place: string): void {
    this.#requireEntry(from, place);
    if (to === from) throw invalidArgument(`${place}: the new key equals the old key.`);
    this.#checkKeyName(to, place, from);
    this.#draft.design.renameTranslationEntry(from, to);
    this.#count('entriesRenamed');
  }

  #removeEntry(key: string, place: string): void {
    this.removedEntries.push(this.#requireEntry(key, place));
    const usage = collectTextKeyUsage(requireProject(this.#draft.getState())).get(key) ?? [];
    if (usage.length > 0) {
      const places = usage.map(({ screenName, varName }) => `${screenName} › ${varName}`);
      this.warnings.push(
        `Key "${key}" was in use: ${firstNames(places, maxListed)}. These texts now show what was typed in their place.`,
      );
    }
    this.#draft.design.removeTranslationEntry(key);
    this.#count('entriesRemoved');
  }

  #removeLanguages(codes: readonly string[]): void {
    if (new Set(codes).size < codes.length) {
      throw invalidArgument('languages.remove lists the same language twice.');
    }
    codes.forEach((code, i) => this.#removeLanguage(code, `languages.remove[${i}]`));
    if (codes.length > 0) {
      this.warnings.push(
        'Removed languages shift the C language enum values; firmware or saved settings that store a language number may need updating. The translations of those languages were deleted.',
      );
    }
  }

  #removeLanguage(code: string, place: string): void {
    const { displayName } = this.#requireLanguage(code, place);
    const { languages, entries, fallbackLanguage } = this.table;
    if (languages.length === 1) {
      throw invalidArgument('The last language cannot be removed.', 'Add another language first.');
    }
    const deletedTexts = entries.filter(({ values }) => ownValue(values, code)).length;
    this.removedLanguages.push({ code, displayName, deletedTexts });
    this.#draft.design.removeLanguage(code);
    this.#count('languagesRemoved');
    if (fallbackLanguage === code) {
      this.warnings.push(
        `The fallback language "${code}" was removed; "${this.table.fallbackLanguage}" is the fallback now.`,
      );
    }
  }

  #orderLanguages(order: readonly string[]): void {
    const codes = this.table.languages.map(({ code }) => code);
    const isComplete = order.length === codes.length && codes.every((code) => order.includes(code));
    if (!isComplete) {
      throw invalidArgument(
        'languages.order must list every language exactly once.',
        `Languages at this point: ${codes.join(', ')}`,
      );
    }
    if (order.every((code, index) => code === codes[index])) return;
    order.forEach((code, index) => this.#draft.design.moveLanguageTo(code, index));
    this.changes.languagesReordered = true;
    this.isChanged = true;
    this.warnings.push(
      'The language order changed, so the C enum values and the column order of the translation table changed too.',
    );
  }

  #chooseLanguages({ fallback, startup }: NonNullable<Args['languages']>): void {
    const { fallbackLanguage, startupLanguage = '' } = this.table;
    if (fallback !== undefined && fallback !== fallbackLanguage) {
      this.#requireLanguage(fallback, 'languages.fallback');
      this.#draft.design.setFallbackLanguage(fallback);
      this.isChanged = true;
    }
    if (startup !== undefined && startup !== startupLanguage) {
      if (startup) this.#requireLanguage(startup, 'languages.startup');
      this.#draft.design.setStartupLanguage(startup);
      this.isChanged = true;
    }
    const { languages, fallbackLanguage: chosen } = this.table;
    if (chosen && !languages.some(({ code }) => code === chosen)) {
      throw invalidArgument(
        'The fallback language does not exist.',
        `Set languages.fallback to one of: ${this.#listLanguages()}`,
      );
    }
  }

  #bind({ widget: ref, property, key }: NonNullable<Args['bind']>[number], place: string): void {
    const { id, varName, type } = requireWidget(this.#draft.getState(), ref);
    const properties = Object.keys(textSetterTable[type] ?? {});
    if (!properties.includes(property)) {
      throw invalidArgument(
        `${place}: ${varName} (${type}) has no translatable property "${property}".`,
        properties.length > 0
          ? `Translatable properties of ${type}: ${properties.join(', ')}`
          : `${type} has no text that can be bound to a translation key.`,
      );
    }
    if (!this.#findEntry(key)) {
      throw toolFailure(
        'not-found',
        `${place}: key "${key}" does not exist after this call.`,
        'Create it with entries.set (in the same call or before).',
      );
    }
    this.#draft.design.bindWidgetTextKey(id, property, key);
    this.#count('bindings');
  }
}
