import { isMissingFontFile } from '../../model/resources/missing-font-files.ts';
import { missingTypographies } from '../../model/resources/missing-typographies.ts';
import { resetFontStorage } from '../../model/typographies/packaged-typography.ts';
import type { Typography } from '../../model/typographies/typography.ts';
import type { DesignState } from './design-state.ts';
import { withOutgoing } from './outbox.ts';
import { editProject } from './project-edits.ts';
import { projectDirOf } from './project-paths.ts';
import { projectTypographies } from './typography-edits.ts';

// Copies outlive their project, and may name its typographies in another one.

/** Of the closed project that the copies were made in, by their ids. */
export type FormerTypographies = ReadonlyMap<string, FormerTypography>;

interface FormerTypography {
  readonly typography: Typography;
  readonly projectDir: string;
}

/** For new copies, as long as their project is open. */
export const noFormerTypographies: FormerTypographies = new Map();

/** For a project that is closed. Copies may only have come through it, on their way to the next one. */
export function rememberTypographies(state: DesignState): FormerTypographies {
  const { formerTypographies, projectFilePath } = state;
  if (formerTypographies.size > 0) return formerTypographies;
  const projectDir = projectDirOf(projectFilePath ?? '');
  return new Map(
    projectTypographies(state).map((typography) => [typography.id, { typography, projectDir }]),
  );
}

/** Gives the project the typographies that pasted texts are set in, with their font files. */
export function bringTypographies(state: DesignState): DesignState {
  const { kzProject, projectFilePath, formerTypographies } = state;
  if (!kzProject || !projectFilePath || formerTypographies.size === 0) return state;
  const brought = missingTypographies(kzProject).flatMap((id) => formerTypographies.get(id) ?? []);
  if (brought.length === 0) return state;
  const typographies = [
    ...projectTypographies(state),
    ...brought.map(({ typography }) => ({ ...resetFontStorage(typography), group: undefined })),
  ];
  const fontPaths = brought.flatMap(({ typography, projectDir }) =>
    typography.variants
      .filter(({ fontFile }) => isMissingFontFile(fontFile, kzProject))
      .map(({ fontFile }) => `${projectDir}/assets/fonts/${fontFile}`),
  );
  return withOutgoing(
    editProject(state, (project) => ({ ...project, typographies })),
    { to: 'font-folder', projectFilePath, fontPaths },
  );
}
