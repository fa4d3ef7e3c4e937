import { newId } from '../../base/ids.ts';
import type { OpenDocument, ProjectStateReport } from '../../bridge/mcp-operations.ts';
import type { DesignState } from '../state/design-state.ts';
import { activeDocumentName } from '../state/edited-document.ts';
import { projectDirOf } from '../state/project-paths.ts';

/** What the host knows of the editor. Some of its tools work on the files of the open project. */
export function describeProject(state: DesignState): ProjectStateReport {
  const { projectOpened, kzProject, projectFilePath } = state;
  if (!projectOpened) return { projectOpen: false };
  return {
    projectOpen: true,
    ...(kzProject?.lvglVersion && { lvglVersion: kzProject.lvglVersion }),
    ...(projectFilePath && { projectDir: projectDirOf(projectFilePath) }),
    document: openDocument(state),
  };
}

// The count of projects begins anew with the page.
const pageId = newId();

/** What the editor shows. None without a project. */
export function openDocument(state: DesignState): OpenDocument | undefined {
  const { kzProject, projectFilePath, projectSwitchToken } = state;
  if (!kzProject) return undefined;
  const { activeComponentId, activeScreenId } = state;
  return {
    kind: activeComponentId === null ? 'screen' : 'component',
    id: activeComponentId ?? activeScreenId,
    name: activeDocumentName(state),
    project: {
      name: kzProject.projectInfo.name,
      session: `${pageId} ${projectSwitchToken}`,
      ...(projectFilePath && { filePath: projectFilePath }),
    },
  };
}
