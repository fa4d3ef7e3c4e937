import { existsSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { hasNonAsciiChars } from '../model/project/has-non-ascii-chars.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { findTakenFiles } from '../platform/files/copy-folder.ts';
import { sameFileKey } from '../platform/files/same-file.ts';
import { isProjectResource } from './project-scaffold.ts';

/** Why a project would not be the same when it is opened from where it is to be saved. */
export interface SavePlaceTrouble {
  readonly kind: 'unreadable-path' | 'other-files' | 'missing-files';
  /** Relative to the project's folder, or the path itself. */
  readonly paths: readonly string[];
}

export type SavePlaceDecision = 'save' | 'choose-another' | 'cancel';

/** `fromDir` is the folder that the project was opened from, if any. Writes nothing. */
export async function findSavePlaceTrouble(
  project: ProjectDocument,
  filePath: string,
  fromDir: string | null,
): Promise<SavePlaceTrouble | undefined> {
  if (hasNonAsciiChars(filePath)) return { kind: 'unreadable-path', paths: [filePath] };
  const toDir = dirname(filePath);
  if (!fromDir || sameFileKey(fromDir) === sameFileKey(toDir)) return undefined;
  const [kind, paths] = existsSync(fromDir)
    ? (['other-files', await findTakenFiles(fromDir, toDir, isProjectResource)] as const)
    : ([
        'missing-files',
        ownFilesOf(project).filter((path) => !existsSync(join(toDir, path))),
      ] as const);
  return paths.length > 0 ? { kind, paths } : undefined;
}

/**
 * The files that a project brings along. Of the user's own code nobody knows more than the folder.
 */
const ownFilesOf = ({ assets }: ProjectDocument): readonly string[] => [
  ...(['images', 'fonts', 'videos'] as const).flatMap((kind) =>
    assets[kind].map((path) => `assets/${kind}/${path}`),
  ),
  'custom',
];
