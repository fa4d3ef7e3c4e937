import { resolveThemeTokens } from '../../../design-kit/applied-theme.ts';
import type { ThemePlace } from '../../../model/lvgl/theme-styles.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { StyleChange } from '../../../model/styles/style-change.ts';
import { mergeStyleChanges } from '../../../model/styles/style-rules.ts';
import { shownStyleValue } from '../../preview/styles/part-theme.ts';
import { requireProject, requireWidget } from '../finding.ts';
import { checkStyle, checkStylePlace } from '../styles.ts';
import { invalidArgument } from '../tool-failure.ts';
import type { EditHandler } from '../tool-handlers.ts';
import { offeredStyleProps } from './widget-catalog.ts';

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
  const asked = Object.entries(values).map(([property, value]) =>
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
  const opacities = hiddenBy(project, { type, ...place }, kept, asked);
  const changes = [...asked, ...opacities.map((property) => ({ property, ...place, value: 255 }))];
  draft.design.updateWidget(id, { styleChanges: mergeStyleChanges(kept, changes) });
  return { id, varName, ...place, set: changes.map(({ property }) => property), removed };
};

/** The opacities of 0 that would keep the new colours from being seen. */
function hiddenBy(
  { lvglVersion: versionId }: ProjectDocument,
  place: ThemePlace,
  kept: readonly StyleChange[],
  asked: readonly StyleChange[],
): readonly string[] {
  const offered = offeredStyleProps(place.type, place.part, versionId).map(({ key }) => key);
  return asked
    .map(({ property }) => `${property.replace('_color', '')}_opa`)
    .filter(
      (opacity) =>
        offered.includes(opacity) &&
        !asked.some(({ property }) => property === opacity) &&
        shownStyleValue(opacity, kept, place, { versionId }) === 0,
    );
}
