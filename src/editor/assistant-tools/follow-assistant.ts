import { errorText } from '../../base/error-text.ts';
import type { Api } from '../../bridge/api.ts';
import type { ToolCommand, ToolCommandResult } from '../../bridge/mcp-operations.ts';
import { designStore } from '../state/design-store.ts';
import { hostApi } from '../state/host-api.ts';
import { hostWindow } from '../state/host-window.ts';
import { isSameValue } from '../state/same-value.ts';
import { describeProject } from './project-report.ts';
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

function reportProject(api: Api): () => void {
  let reported = describeProject(designStore.getState());
  api.mcpReportState(reported);
  return designStore.subscribe((state) => {
    const report = describeProject(state);
    if (isSameValue(report, reported)) return;
    reported = report;
    api.mcpReportState(report);
  });
}
