import type { GeneratedFile } from '../../bridge/codegen-operations.ts';
import type { DeletedVarNameReference } from '../../model/events/deleted-references.ts';
import { hostApi } from './host-api.ts';
import { projectDirOf } from './project-paths.ts';

export interface OwnCodeLine {
  readonly relativePath: string;
  /** Counted from 1. */
  readonly line: number;
}

const referenceLimit = 50;

/** Lines of the user's own files that name a widget. */
export function findReferences(
  files: readonly GeneratedFile[],
  varName: string,
): readonly OwnCodeLine[] {
  const references: OwnCodeLine[] = [];
  for (const { relativePath, content } of files) {
    if (!relativePath.startsWith('custom/')) continue;
    for (const [index, line] of content.split('\n').entries()) {
      const isUsed = [...line.matchAll(/->\s*(\w+)/g)].some(([, name]) => name === varName);
      if (isUsed) references.push({ relativePath, line: index + 1 });
      if (references.length === referenceLimit) return references;
    }
  }
  return references;
}

/** The same for the files on disk. None when nobody can read them. */
export async function findInOwnFiles(
  projectFilePath: string | null,
  names: readonly string[],
): Promise<readonly DeletedVarNameReference[]> {
  if (!projectFilePath || names.length === 0) return [];
  const reading = hostApi()?.codegenReadCustomFiles(projectDirOf(projectFilePath));
  const files = (await reading?.catch(() => undefined)) ?? [];
  return names.flatMap((deletedVarName) =>
    findReferences(files, deletedVarName).map(({ relativePath, line }) => ({
      deletedVarName,
      ownerLabel: relativePath,
      eventCode: String(line),
    })),
  );
}
