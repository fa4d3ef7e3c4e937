import type { HostResult } from '../../bridge/host-result.ts';
import { newProject } from '../../model/project/new-project.ts';
import { t } from '../i18n/texts.ts';
import { writeUiAppLog } from './app-log.ts';
import { design, designStore } from './design-store.ts';
import { hostApi } from './host-api.ts';
import { errorText } from '../../base/error-text.ts';

export interface NewProjectRequest {
  readonly projectName: string;
  /** The folder in which the project gets its own. */
  readonly projectPath: string;
  readonly lvglVersion: string;
  readonly colorDepth: number;
  readonly resolution: { readonly width: number; readonly height: number };
}

/** Has the host make the project's folder, then opens the project. */
export async function createNewProject(request: NewProjectRequest): Promise<HostResult> {
  try {
    return await create(request);
  } catch (error) {
    console.error(error);
    return { success: false, error: errorText(error) };
  }
}

async function create(request: NewProjectRequest): Promise<HostResult> {
  const { lvglVersion, projectName, projectPath, colorDepth, resolution } = request;
  const { width, height } = resolution;
  const api = hostApi();
  if (!api) throw new Error('no host');
  const project = newProject({
    name: projectName,
    createdWithVersion: await api.getVersion(),
    lvglVersion,
    width,
    height,
    colorDepth,
    generationStrategy: designStore.getState().generationStrategy,
  });
  const answer = await api.scaffoldProject({
    projectPath,
    projectName,
    projectData: project,
    lvglVersion,
    colorDepth,
    displayWidth: width,
    displayHeight: height,
    useMultiLanguage: true,
  });
  if (!answer.success) return answer;
  design.createProject(project, answer.filePath);
  design.addLog(t('logs.newProjectCreated', { name: projectName }));
  writeUiAppLog(`new project created: ${projectName}`);
  return answer;
}
