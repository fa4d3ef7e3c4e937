import type { HostResult } from '../../bridge/host-result.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { repairProject } from '../../model/project/repair-project.ts';
import { askHost } from './ask-host.ts';

/** A project that a new one can start from. It need not be ready to be built. */
export async function readTemplate(
  path: string,
): Promise<HostResult<{ readonly template: ProjectDocument }>> {
  const answer = await askHost((api) =>
    api.openProjectFromPath(path, { skipBuildFileRestore: true, isTemplate: true }),
  );
  if (!answer.success) return answer;
  const repaired = repairProject(answer.data);
  return repaired.ok
    ? { success: true, template: repaired.project }
    : { success: false, error: `invalid-project: ${repaired.reason}` };
}
