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

/** For each clipboard: those of the closed project that its copy was made in, by their ids. */
export interface FormerTypographies {
  readonly clipboard?: TypographiesById;
  readonly screenClipboard?: TypographiesById;
}

type TypographiesById = ReadonlyMap<
  string,
  { readonly typography: Typography; readonly projectDir: string }
>;

/** For a project that is closed. Copies may only have come through it, on their way to the next one. */
export function rememberTypographies(state: DesignState): FormerTypographies {
  const projectDir = projectDirOf(state.projectFilePath ?? '');
  const own: TypographiesById = new Map(
    projectTypographies(state).map((typography) => [typography.id, { typography, projectDir }]),
  );
  const { clipboard = own, screenClipboard = own } = state.formerTypographies;
  return { clipboard, screenClipboard };
}

/** Gives the project the typographies that pasted texts are set in, with their font files. */
export function bringTypographies(state: DesignState, from: keyof FormerTypographies): DesignState {
  const { kzProject, projectFilePath } = state;
  const former = state.formerTypographies[from];
  if (!kzProject || !projectFilePath || !former) return state;
  const brought = missingTypographies(kzProject).flatMap((id) => former.get(id) ?? []);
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
