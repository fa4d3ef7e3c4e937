import { resolveThemeTokens } from '../../../design-kit/applied-theme.ts';
import { mergeStyleChanges } from '../../../model/styles/style-rules.ts';
import { requireProject, requireWidget } from '../finding.ts';
import { checkStyle, checkStylePlace } from '../styles.ts';
import { invalidArgument } from '../tool-failure.ts';
import type { EditHandler } from '../tool-handlers.ts';

export const widgetSetStyle: EditHandler<'widget_set_style'> = (
  draft,
  { id: ref, styles, remove, ...wanted },
) => {
  if (!styles && !remove) {
    throw invalidArgument('Nothing to change.', 'Give styles and/or remove.');
  }
  const state = draft.getState();
  const project = requireProject(state);
  const { id, varName, type, styleChanges = [] } = requireWidget(state, ref);
  const place = checkStylePlace(project, type, wanted);
  const values = resolveThemeTokens(styles ?? {}, project, state.activeScreenId);
  const changes = Object.entries(values).map(([property, value]) =>
    checkStyle(project, type, place, property, value),
  );

  const ownHere = styleChanges.filter(
    ({ part, state: own }) => part === place.part && own === place.state,
  );
  const removed = [...new Set(remove)].filter((name) =>
    ownHere.some(({ property }) => property === name),
  );
  const kept = styleChanges.filter(
    (change) => !ownHere.includes(change) || !removed.includes(change.property),
  );
  draft.design.updateWidget(id, { styleChanges: mergeStyleChanges(kept, changes) });
  return { id, varName, ...place, set: changes.map(({ property }) => property), removed };
};
