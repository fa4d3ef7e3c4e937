import { type Change, changeFields } from '../../base/change-fields.ts';
import { createDefaultI18n } from '../../model/texts/i18n-defaults.ts';
import type { I18nLanguage, I18nTable } from '../../model/texts/i18n-table.ts';
import { followersOf } from '../../model/widgets/list-followers.ts';
import { mapWidgetTree } from '../../model/widgets/widget-tree.ts';
import type { DesignState } from './design-state.ts';
import { editProject } from './project-edits.ts';
import { rewriteEverywhere } from './rewriting.ts';
import { isSameValue } from './same-value.ts';
import { movedTextKeys } from './text-key-refs.ts';

/** Edits the languages and translations of the open project. Can't be undone. */
export function editI18n(state: DesignState, edit: Change<I18nTable>): DesignState {
  const present = state.kzProject?.i18n ?? createDefaultI18n();
  const i18n = edit(present);
  if (i18n === present) return state;
  const edited = editProject(state, (project) => ({ ...project, i18n }));
  return withLanguageLists(edited, present.languages, i18n.languages);
}

/**
 * A list that offers all languages goes on doing so: the product takes the number of the chosen entry
 * for that of the language. What belongs to an entry stays with its language.
 */
function withLanguageLists(
  state: DesignState,
  before: readonly I18nLanguage[],
  now: readonly I18nLanguage[],
): DesignState {
  const [former, names] = [before, now].map((all) => all.map(({ displayName }) => displayName));
  if (!former?.length || !names?.length || isSameValue(former, names)) return state;
  const followed = (options: readonly string[]) => (isSameValue(options, former) ? names : options);
  const formerPlaces = now.map(({ code }) =>
    before.findIndex((language) => language.code === code),
  );
  const follow = (place: number) => {
    if (place >= before.length) return place;
    return formerPlaces.includes(place) ? formerPlaces.indexOf(place) : undefined;
  };
  const moveKeys = (keys: readonly string[]) => formerPlaces.map((place) => keys[place] ?? '');
  return rewriteEverywhere(state, {
    widgets: (tree) =>
      mapWidgetTree(tree, (widget) => {
        const listed = changeFields(widget, { dropdownOptions: followed, rollerOptions: followed });
        return listed === widget
          ? widget
          : { ...listed, ...movedTextKeys(widget, moveKeys), ...followersOf(widget, follow) };
      }),
  });
}
