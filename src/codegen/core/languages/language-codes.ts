import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { createDefaultI18n } from '../../../model/texts/i18n-defaults.ts';
import { readI18n } from '../../../model/texts/languages.ts';

/** The languages that the generated code knows, of which there is always one. */
export function languageCodes(project: ProjectDocument): readonly string[] {
  const { languages } = readI18n(project);
  return (languages.length > 0 ? languages : createDefaultI18n().languages).map(({ code }) => code);
}
