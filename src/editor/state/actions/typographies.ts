import { each } from '../../../base/change-fields.ts';
import { filterSame } from '../../../base/lists.ts';
import {
  defaultTypographyId,
  newDefaultTypographyVariant,
} from '../../../model/typographies/default-typography.ts';
import type { Typography } from '../../../model/typographies/typography.ts';
import { findTypography } from '../../../model/typographies/typography-lookup.ts';
import { copyName } from '../../../model/widgets/widget-names.ts';
import { t } from '../../i18n/texts.ts';
import type { DesignState } from '../design-state.ts';
import { rewriteEverywhere } from '../rewriting.ts';
import { editTypographies, projectTypographies } from '../typography-edits.ts';
import { renameTypographyRefs } from '../typography-refs.ts';
import { addLog } from './log.ts';

export function addTypography(state: DesignState, id: string): DesignState {
  if (!id.trim() || findTypography(projectTypographies(state), id)) return state;
  return withTypography(state, { id, variants: [newDefaultTypographyVariant()] });
}

/** Can't be undone, so every step that can be learns the new name. */
export function renameTypography(state: DesignState, oldId: string, newId: string): DesignState {
  const typographies = projectTypographies(state);
  const isRefused =
    !newId.trim() ||
    oldId === defaultTypographyId ||
    !findTypography(typographies, oldId) ||
    findTypography(typographies, newId);
  if (isRefused) return state;
  const rename = each<Typography>((typography) =>
    typography.id === oldId ? { ...typography, id: newId } : typography,
  );
  const renamed = rewriteEverywhere(state, {
    ...renameTypographyRefs(oldId, newId),
    // A step to redo may hold another typography of the new name.
    typographies: (list) => rename(withoutTypography(list, newId)),
  });
  return { ...renamed, isProjectDirty: true };
}

/** Everything that was set in it is then set in the default typography. */
export function removeTypography(state: DesignState, id: string): DesignState {
  if (!state.kzProject || id === defaultTypographyId) return state;
  const removed = rewriteEverywhere(state, {
    ...renameTypographyRefs(id, defaultTypographyId),
    typographies: (list) => withoutTypography(list, id),
  });
  return removed === state ? state : { ...removed, isProjectDirty: true };
}

export function copyTypography(state: DesignState, id: string): DesignState {
  const typography = findTypography(projectTypographies(state), id);
  if (!typography) return state;
  return addLog({ ...state, typographyClipboard: typography }, `${t('logs.copy')} ${id}`);
}

/** The copy belongs to no group. */
export function pasteTypography(state: DesignState): DesignState {
  const { kzProject, typographyClipboard } = state;
  if (!kzProject || !typographyClipboard) return state;
  const takenIds = new Set(projectTypographies(state).map((typography) => typography.id));
  const id = copyName(typographyClipboard.id, takenIds);
  const pasted = withTypography(state, { id, variants: typographyClipboard.variants });
  return addLog(pasted, `${t('logs.paste')} ${id}`);
}

function withTypography(state: DesignState, typography: Typography): DesignState {
  return editTypographies(state, (typographies) => [...typographies, typography]);
}

function withoutTypography(typographies: readonly Typography[], id: string): readonly Typography[] {
  return filterSame(typographies, (typography) => typography.id !== id);
}
