import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { keyEnumName } from '../../../model/texts/enum-names.ts';
import { readI18n } from '../../../model/texts/languages.ts';
import { freeName } from '../../../model/typographies/free-name.ts';

/** C has no empty enums. */
const placeholderKey = 'lang_key_placeholder';

/** The C constant of each translation key. Keys whose names are the same in C are told apart. */
export function textKeyConstants(project: ProjectDocument): ReadonlyMap<string, string> {
  const keys = readI18n(project).entries.map(({ key }) => key);
  const constants = new Map<string, string>();
  const taken = new Set<string>();
  for (const key of keys.length > 0 ? keys : [placeholderKey]) {
    if (constants.has(key)) continue;
    const constant = freeName(keyEnumName(key), (name) => taken.has(name));
    taken.add(constant);
    constants.set(key, constant);
  }
  return constants;
}
