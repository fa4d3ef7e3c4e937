import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { langEnumName } from '../../../model/texts/enum-names.ts';
import { createDefaultI18n } from '../../../model/texts/i18n-defaults.ts';
import { readI18n } from '../../../model/texts/languages.ts';
import { distinctConstants } from './distinct-constants.ts';

/** The languages that the generated code knows, of which there is always one. */
export function languageCodes(project: ProjectDocument): readonly string[] {
  return [...languageConstants(project).keys()];
}

/** The C constant of each of them. */
export function languageConstants(project: ProjectDocument): ReadonlyMap<string, string> {
  const { languages } = readI18n(project);
  const known = languages.length > 0 ? languages : createDefaultI18n().languages;
  return distinctConstants(
    known.map(({ code }) => code),
    langEnumName,
  );
}
