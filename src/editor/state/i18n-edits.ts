import type { Change } from '../../base/change-fields.ts';
import { createDefaultI18n } from '../../model/texts/i18n-defaults.ts';
import type { I18nTable } from '../../model/texts/i18n-table.ts';
import type { DesignState } from './design-state.ts';
import { editProject } from './project-edits.ts';

/** Edits the languages and translations of the open project. Can't be undone. */
export function editI18n(state: DesignState, edit: Change<I18nTable>): DesignState {
  return editProject(state, (project) => {
    const present = project.i18n ?? createDefaultI18n();
    const i18n = edit(present);
    return i18n === present ? project : { ...project, i18n };
  });
}
