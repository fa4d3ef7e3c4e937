import { errorText } from '../../base/error-text.ts';
import type { Api } from '../../bridge/api.ts';
import type {
  ProjectStateReport,
  ToolCommand,
  ToolCommandResult,
} from '../../bridge/mcp-operations.ts';
import type { DesignState } from '../state/design-state.ts';
import { designStore } from '../state/design-store.ts';
import { hostApi } from '../state/host-api.ts';
import { hostWindow } from '../state/host-window.ts';
import { projectDirOf } from '../state/project-paths.ts';
import type { ToolExecutor } from './tool-executor.ts';
import { watchUser } from './user-activity.ts';

/** Does what AI clients ask of this page, until the returned function is called. */
export function followAssistant(): () => void {
  const api = hostApi();
  if (!api) return () => {};
  const user = watchUser();
  // Most users never need the tools, and they are large.
  let loading: Promise<ToolExecutor> | undefined;
  const load = async () => {
    const { createPageExecutor } = await import('./page-executor.ts');
    return createPageExecutor(user);
  };
  const answer = async (command: ToolCommand): Promise<ToolCommandResult> => {
    try {
      loading ??= load();
      return await (await loading).execute(command);
    } catch (error) {
      loading = undefined;
      return { id: command.id, ok: false, error: { code: 'internal', message: errorText(error) } };
    }
  };
  const subscriptions = [
    api.onMcpCommand(async (command) => api.mcpSendCommandResult(await answer(command))),
    hostWindow()?.onMcpCommandDropped(
      (id) =>
        void loading?.then(
          (executor) => executor.drop(id),
          () => {},
        ),
    ),
    reportProject(api),
    user.stop,
  ];
  return () => subscriptions.forEach((end) => end?.());
}

/** Some tools of the host work on the files of the open project. */
function reportProject(api: Api): () => void {
  api.mcpReportState(describeProject(designStore.getState()));
  return designStore.subscribe((state, previous) => {
    const isSame =
      state.projectOpened === previous.projectOpened &&
      state.projectFilePath === previous.projectFilePath &&
      state.kzProject?.lvglVersion === previous.kzProject?.lvglVersion;
    if (!isSame) api.mcpReportState(describeProject(state));
  });
}

function describeProject({
  projectOpened,
  kzProject,
  projectFilePath,
}: DesignState): ProjectStateReport {
  if (!projectOpened) return { projectOpen: false };
  return {
    projectOpen: true,
    ...(kzProject?.lvglVersion && { lvglVersion: kzProject.lvglVersion }),
    ...(projectFilePath && { projectDir: projectDirOf(projectFilePath) }),
  };
}
