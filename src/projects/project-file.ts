import { readFile } from 'node:fs/promises';
import { errorText } from '../base/error-text.ts';
import type { HostFailure } from '../bridge/host-result.ts';
import { normalizeProject } from '../model/project/normalize-project.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { asText } from '../model/project/repair-fields.ts';
import { parseJson } from '../platform/files/json-file.ts';
import { settleSaveTimes } from './merged-text.ts';

export const toProjectText = (project: ProjectDocument): string => JSON.stringify(project, null, 2);

export type ParsedProject =
  | { readonly success: true; readonly data: ProjectDocument; readonly isMerged?: true }
  | (HostFailure & {
      /** Git could not merge what two people have changed. Nothing is damaged. */
      readonly isUnmerged?: true;
    });

/** The document as it stands in the file, if it is a project at all. The page repairs it. */
export function parseProject(text: string): ParsedProject {
  let value: unknown;
  try {
    value = parseJson(text);
  } catch (error) {
    return parseMerged(text) ?? { success: false, error: `invalid-json: ${errorText(error)}` };
  }
  const gate = normalizeProject(value);
  return gate.ok
    ? { success: true, data: value as ProjectDocument }
    : { success: false, error: `invalid-project: ${gate.reason}` };
}

function parseMerged(text: string): ParsedProject | undefined {
  const merged = settleSaveTimes(text);
  if ('conflictLine' in merged) {
    const error = `invalid-json: merge conflict in line ${merged.conflictLine}`;
    return { success: false, error, isUnmerged: true };
  }
  if (merged.text === text) return undefined;
  const parsed = parseProject(merged.text);
  return parsed.success ? { ...parsed, isMerged: true } : parsed;
}

// A document that nobody has repaired yet may lack its name and its version, or all of projectInfo.
export const projectNameOf = ({ projectInfo }: Partial<ProjectDocument>): string | undefined =>
  asText(projectInfo?.name);
export const projectLvglVersionOf = ({ lvglVersion }: ProjectDocument): string | undefined =>
  asText(lvglVersion);

/** When the page last showed it so, whatever has become of the file since. */
export function projectTimeOf({ projectInfo }: Partial<ProjectDocument>): Date | undefined {
  const time = new Date(asText(projectInfo?.modifiedAt) ?? '');
  return Number.isNaN(time.getTime()) ? undefined : time;
}

export async function readProjectLvglVersion(filePath: string): Promise<string | undefined> {
  try {
    const parsed = parseProject(await readFile(filePath, 'utf8'));
    return parsed.success ? projectLvglVersionOf(parsed.data) : undefined;
  } catch {
    return undefined;
  }
}
