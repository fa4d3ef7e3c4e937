import type { RegenReport } from '../../../bridge/codegen-operations.ts';
import type { LogLevel, MessageParams } from '../../../bridge/log-operations.ts';
import { formatFileList } from '../../../platform/log/format-file-list.ts';
import type { ProjectUpdate } from '../update-project.ts';
import { type LogWindow, pushLog } from '../../../platform/log/push-log.ts';

/** Tells the user what a generation did to the project. */
export function logRegenReport(
  window: LogWindow,
  report: RegenReport,
  { backedUpFiles = [], keptFiles = [] }: Partial<Omit<ProjectUpdate, 'report'>> = {},
): void {
  const { created, updated, unchanged, removed, preservedCustom, createdCustom } = report;
  const log = (level: LogLevel, event: string, messageParams: MessageParams, message?: string) => {
    const messageKey = `logs.codegen.${event}`;
    pushLog(window, level, 'codegen', { messageKey, messageParams, message });
  };

  log('info', 'regenSummary', {
    created: created.length,
    updated: updated.length,
    unchanged,
    removed: removed.length,
    preserved: preservedCustom.length,
  });
  if (updated.length > 0) {
    const files = updated.map(
      ({ relativePath, linesAdded, linesRemoved }) =>
        `${relativePath} (+${linesAdded}/-${linesRemoved})`,
    );
    log('info', 'regenUpdated', { files: formatFileList(files) });
  }
  if (removed.length > 0) log('info', 'regenRemoved', { files: formatFileList(removed) });
  if (createdCustom.length > 0) {
    log('warn', 'regenCustomCreated', { files: formatFileList(createdCustom) });
  }

  if (backedUpFiles.length > 0) {
    const { backupDir: dir = '' } = report;
    const params = { count: backedUpFiles.length, dir, files: formatFileList(backedUpFiles) };
    const what = `${params.count} hand-edited generated/ file(s) were overwritten`;
    log('warn', 'regenBackup', params, `${what}; backups in ${dir}: ${params.files}`);
  }
  if (keptFiles.length > 0) {
    const params = { count: keptFiles.length, files: formatFileList(keptFiles) };
    const what = `${params.count} hand-edited generated/ file(s) were kept`;
    const message = `${what} and could not be backed up: ${params.files}`;
    log('error', 'regenBackupFailed', params, message);
  }
}
