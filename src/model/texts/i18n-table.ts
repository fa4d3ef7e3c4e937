import { listOf, mapOf, record, required, text, type ValueOf } from '../project/record-kinds.ts';

export type I18nLanguage = ValueOf<typeof i18nLanguage>;

const i18nLanguage = record({
  code: required(text, ''),
  displayName: required(text, ''),
  /** Older projects; moved into a typography variant when the project is opened. */
  fontFile: text,
  /** Image path to the one that replaces it in this language. */
  imageOverrides: mapOf(text),
});

export type I18nEntry = ValueOf<typeof i18nEntry>;

const i18nEntry = record({
  key: required(text, ''),
  /** By language code. */
  values: required(mapOf(text), {}),
});

/** The texts of the generated user interface, in the languages of the project. */
export type I18nTable = ValueOf<typeof i18nTable>;

export const i18nTable = record({
  languages: required(listOf(i18nLanguage), []),
  fallbackLanguage: text,
  startupLanguage: text,
  entries: required(listOf(i18nEntry), []),
});
