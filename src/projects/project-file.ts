import { readFile } from 'node:fs/promises';
import { errorText } from '../base/error-text.ts';
import type { HostResult } from '../bridge/host-result.ts';
import { normalizeProject } from '../model/project/normalize-project.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { asText } from '../model/project/repair-fields.ts';
import { parseJson } from '../platform/files/json-file.ts';

export const toProjectText = (project: ProjectDocument): string => JSON.stringify(project, null, 2);

/** The document as it stands in the file, if it is a project at all. The page repairs it. */
export function parseProject(text: string): HostResult<{ data: ProjectDocument }> {
  let value: unknown;
  try {
    value = parseJson(text);
  } catch (error) {
    return { success: false, error: `invalid-json: ${errorText(error)}` };
  }
  const gate = normalizeProject(value);
  return gate.ok
    ? { success: true, data: value as ProjectDocument }
    : { success: false, error: `invalid-project: ${gate.reason}` };
}

// A document that nobody has repaired yet may lack its name and its version, or all of projectInfo.
export const projectNameOf = ({ projectInfo }: Partial<ProjectDocument>): string | undefined =>
  asText(projectInfo?.name);
export const projectLvglVersionOf = ({ lvglVersion }: ProjectDocument): string | undefined =>
  asText(lvglVersion);

export async function readProjectLvglVersion(filePath: string): Promise<string | undefined> {
  try {
    const parsed = parseProject(await readFile(filePath, 'utf8'));
    return parsed.success ? projectLvglVersionOf(parsed.data) : undefined;
  } catch {
    return undefined;
  }
}
