import { canceled, type HostResult } from '../../bridge/host-result.ts';
import type { LogLevel } from '../../bridge/log-operations.ts';
import type { Handlers } from '../../bridge/operation.ts';
import type {
  ExportedProject,
  ExportPropertiesRequest,
  ProjectExportOperations,
} from '../../bridge/project-export-operations.ts';
import type { Dialogs } from '../../platform/dialogs/dialogs.ts';
import { orFailure } from '../../platform/files/or-failure.ts';
import { replaceFile } from '../../platform/files/replace-file.ts';
import { pushLog } from '../../platform/log/push-log.ts';
import type { HostBridge } from '../../platform/server/host-bridge.ts';
import { findCodeEditor } from './code-editors.ts';
import { sanitizePropertiesFileName } from './export-names.ts';
import { type ExportContext, exportProject } from './export-project.ts';

export interface ExportHandlersContext extends ExportContext {
  readonly bridge: Pick<HostBridge, 'emit'>;
}

/** What leaves the editor, and what the log tells of it. */
export function exportHandlers(context: ExportHandlersContext): Handlers<ProjectExportOperations> {
  const { bridge, dialogs, window, editorProbe } = context;
  const log = (level: LogLevel, event: string, messageParams: Record<string, string> = {}) =>
    pushLog(window, level, 'project', { messageKey: `logs.project.${event}`, messageParams });
  const logFailure = (event: string, answer: HostResult) => {
    if (answer.success || answer.error === canceled.error) return;
    log('error', event, { detail: answer.error });
  };
  const logCodeEditor = ({
    filePath: path,
    editorName: editor,
    editorLaunched,
  }: ExportedProject) => {
    if (!editor) log('warn', 'codeEditorNotFound', { path });
    else if (editorLaunched) log('info', 'codeEditorOpened', { editor, path });
    else log('warn', 'codeEditorLaunchFailed', { editor, path });
  };

  return {
    async exportProject(request) {
      const answer = await exportProject(context, request, (progress) =>
        bridge.emit('onProjectExportProgress', progress),
      );
      logFailure('exportFailed', answer);
      if (!answer.success) return answer;
      const isFolder = request.target === 'vscode';
      log('info', isFolder ? 'exportFolderSuccess' : 'exportSuccess');
      if (isFolder) logCodeEditor(answer);
      return answer;
    },

    detectCodeEditor() {
      const editor = findCodeEditor(editorProbe);
      if (!editor) return { found: false };
      return { found: true, editor: { id: editor.id, name: editor.name } };
    },

    async exportProjectProperties(request) {
      const answer = await exportProperties(dialogs, request);
      logFailure('exportPropertiesFailed', answer);
      if (answer.success) log('info', 'exportPropertiesSuccess', { name: request.projectName });
      return answer;
    },
  };
}

function exportProperties(
  dialogs: Dialogs,
  { dialogTitle: title, defaultFileName, data }: ExportPropertiesRequest,
): Promise<HostResult<{ filePath: string }>> {
  return orFailure(async () => {
    const filePath = await dialogs.saveFile({
      title,
      defaultPath: sanitizePropertiesFileName(defaultFileName),
      filters: [{ name: 'JSON', extensions: ['json'] }],
    });
    if (!filePath) return canceled;
    await replaceFile(filePath, JSON.stringify(data, null, 2));
    return { success: true, filePath };
  });
}
