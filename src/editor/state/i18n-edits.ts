import { type Change, changeFields, each } from '../../base/change-fields.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { createDefaultI18n } from '../../model/texts/i18n-defaults.ts';
import type { I18nLanguage, I18nTable } from '../../model/texts/i18n-table.ts';
import type { WidgetTree } from '../../model/widgets/widget-node.ts';
import { mapWidgetTree } from '../../model/widgets/widget-tree.ts';
import type { DesignState } from './design-state.ts';
import { editProject, mapScreenWidgets } from './project-edits.ts';
import { isSameValue } from './same-value.ts';

/** Edits the languages and translations of the open project. Can't be undone. */
export function editI18n(state: DesignState, edit: Change<I18nTable>): DesignState {
  return editProject(state, (project) => {
    const present = project.i18n ?? createDefaultI18n();
    const i18n = edit(present);
    if (i18n === present) return project;
    return { ...withLanguageLists(project, present.languages, i18n.languages), i18n };
  });
}

/**
 * A list that offers all languages goes on doing so: the product takes the number of the chosen entry
 * for that of the language.
 */
function withLanguageLists(
  project: ProjectDocument,
  before: readonly I18nLanguage[],
  now: readonly I18nLanguage[],
): ProjectDocument {
  const [former, names] = [before, now].map((all) => all.map(({ displayName }) => displayName));
  if (!former?.length || !names?.length || isSameValue(former, names)) return project;
  const followed = (options: readonly string[]) => (isSameValue(options, former) ? names : options);
  const change = (tree: WidgetTree) =>
    mapWidgetTree(tree, (widget) =>
      changeFields(widget, { dropdownOptions: followed, rollerOptions: followed }),
    );
  return changeFields(mapScreenWidgets(project, change), {
    components: each((component) => changeFields(component, { widgets: change })),
  });
}
