import { errorText } from '../../base/error-text.ts';
import type { HostResult } from '../../bridge/host-result.ts';
import { newProject } from '../../model/project/new-project.ts';
import type { BoardRef } from '../../model/project/project-document.ts';
import { t } from '../i18n/texts.ts';
import { writeUiAppLog } from './app-log.ts';
import { host } from './ask-host.ts';
import { design, designStore } from './design-store.ts';
import { readTemplate } from './read-template.ts';

export interface NewProjectRequest {
  readonly projectName: string;
  /** The folder in which the project gets its own. */
  readonly projectPath: string;
  readonly lvglVersion: string;
  readonly colorDepth: number;
  readonly resolution: { readonly width: number; readonly height: number };
  readonly board?: BoardRef;
  /** What the board has left for LVGL. */
  readonly boardLvglMemKb?: number;
  /** The project file that it starts from. */
  readonly templatePath?: string;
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
  const { lvglVersion, projectName, projectPath, colorDepth, resolution, templatePath } = request;
  const { width, height } = resolution;
  const api = host();
  const { projectFilePath: openBefore } = designStore.getState();
  const found = templatePath === undefined ? undefined : await readTemplate(templatePath);
  if (found?.success === false) return found;
  const template = found?.template;
  const project = newProject({
    name: projectName,
    createdWithVersion: await api.getVersion(),
    lvglVersion,
    width,
    height,
    colorDepth,
    board: request.board,
    boardMemSizeKb: request.boardLvglMemKb,
    generationStrategy: designStore.getState().generationStrategy,
    template,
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
    ...(template && { templateProjectPath: templatePath }),
  });
  if (!answer.success) return answer;
  // An assistant and the user can both be at it. Nobody's work is replaced without a question.
  if (designStore.getState().projectFilePath !== openBefore) {
    const error = `another project was opened meanwhile, so ${answer.filePath} is not open`;
    return { success: false, error };
  }
  design.createProject(project, answer.filePath);
  design.addLog(t('logs.newProjectCreated', { name: projectName }));
  writeUiAppLog(`new project created: ${projectName}`);
  return answer;
}
