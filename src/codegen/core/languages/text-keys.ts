import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { keyEnumName } from '../../../model/texts/enum-names.ts';
import { readI18n } from '../../../model/texts/languages.ts';
import { lookupTranslation } from '../../../model/texts/translations.ts';
import { distinctConstants } from './distinct-constants.ts';

/** The C constants of the translation keys that have a text in some language. */
export function shownTextKeys(project: ProjectDocument): ReadonlyMap<string, string> {
  const i18n = readI18n(project);
  const keys = [...textKeyConstants(project)];
  return new Map(keys.filter(([key]) => lookupTranslation(i18n, key, '')));
}

/** C has no empty enums. */
const placeholderKey = 'lang_key_placeholder';

/** The C constant of each translation key. */
export function textKeyConstants(project: ProjectDocument): ReadonlyMap<string, string> {
  const keys = readI18n(project).entries.map(({ key }) => key);
  return distinctConstants(keys.length > 0 ? keys : [placeholderKey], keyEnumName);
}
