import type { GeneratedFile } from '../../bridge/codegen-operations.ts';
import type { LostNameReference } from '../../model/events/deleted-references.ts';
import { memberIdName } from '../../model/object-ids/ui-id-names.ts';
import { designStore } from './design-store.ts';
import { hostApi } from './host-api.ts';
import { projectDirOf } from './project-paths.ts';

export interface OwnCodeLine {
  readonly relativePath: string;
  /** Counted from 1. */
  readonly line: number;
}

const referenceLimit = 50;

/** Members of structs, with the name of the struct where a dot stands between them, and IDs. */
const memberPattern = /\b(?<=->\s*|\b(\w+)\s*\.\s*)\w+|\bID_\w+/g;

/**
 * Lines of the user's own files that name a widget of these screens: "scr->ok", "ui->main.ok" or
 * "ID_main_ok".
 */
export function findReferences(
  files: readonly GeneratedFile[],
  varName: string,
  screenNames: readonly string[],
): readonly OwnCodeLine[] {
  const idNames = new Set(screenNames.map((screenName) => memberIdName(screenName, varName)));
  const isNamed = ([word, screenName]: RegExpMatchArray) =>
    idNames.has(word) ||
    (word === varName && (screenName === undefined || screenNames.includes(screenName)));
  const references: OwnCodeLine[] = [];
  // IDs have the name without this.
  const rest = varName.replace(/^ui_/, '');
  for (const { relativePath, content } of files) {
    if (!relativePath.startsWith('custom/') || !content.includes(rest)) continue;
    for (const [index, line] of content.split('\n').entries()) {
      const isUsed = [...line.matchAll(memberPattern)].some(isNamed);
      if (isUsed) references.push({ relativePath, line: index + 1 });
      if (references.length === referenceLimit) return references;
    }
  }
  return references;
}

/** The user's own files as they lie on disk. None when nobody can read them. */
export async function readOwnFiles(projectFilePath: string): Promise<readonly GeneratedFile[]> {
  const reading = hostApi()?.codegenReadCustomFiles(projectDirOf(projectFilePath));
  return (await reading?.catch(() => undefined)) ?? [];
}

/** Places in the user's own files that name one of these widgets. */
export async function findInOwnFiles(
  projectFilePath: string | null,
  names: readonly string[],
): Promise<readonly LostNameReference[]> {
  if (!projectFilePath || names.length === 0) return [];
  const files = await readOwnFiles(projectFilePath);
  const screenNames = designStore.getState().kzProject?.screens.map(({ name }) => name) ?? [];
  return names.flatMap((deletedVarName) =>
    findReferences(files, deletedVarName, screenNames).map(({ relativePath, line }) => ({
      deletedVarName,
      ownerLabel: relativePath,
      eventCode: String(line),
    })),
  );
}
