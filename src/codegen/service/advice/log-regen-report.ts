/*
 * Turns the results of a generation into log messages. The report gives one summary with counts,
 * then a message for each kind of change that has files. Hand edits are logged apart, by whether
 * their backup worked. All go through log, which adds the common start of the message key.
 */
import type { RegenReport } from '../../../bridge/codegen-operations.ts';
import type { LogLevel, LogMessage } from '../../../bridge/log-operations.ts';
import { formatFileList } from '../../../platform/log/format-file-list.ts';
import { type LogWindow, pushLog } from '../../../platform/log/push-log.ts';
import type { HandEdits } from '../files/hand-edit-backups.ts';

/** Tells the user what a generation did to the project. */
export function logRegenReport(window: LogWindow, report: RegenReport): void {
  // Files created by the generation and custom files left alone are told by their number alone.
  const { created, updated, unchanged, removed, preservedCustom, createdCustom } = report;
  log(window, 'info', 'regenSummary', {
    messageParams: {
      created: created.length,
      updated: updated.length,
      unchanged,
      removed: removed.length,
      preserved: preservedCustom.length,
    },
  });
  const logFiles = (level: LogLevel, event: string, files: readonly string[]) => {
    // Keeps messages about nothing out of the log; the summary already tells the zero.
    if (files.length === 0) return;
    log(window, level, event, { messageParams: { files: formatFileList(files) } });
  };
  // Each file carries its changed lines, as in main.c (+3/-1).
  logFiles(
    'info',
    'regenUpdated',
    updated.map(
      ({ relativePath, linesAdded, linesRemoved }) =>
        `${relativePath} (+${linesAdded}/-${linesRemoved})`,
    ),
  );
  logFiles('info', 'regenRemoved', removed);
  // A warning, unlike the others, since these files are the user's to fill in.
  logFiles('warn', 'regenCustomCreated', createdCustom);
}

/** Tells the user of files that somebody has changed since a generation, or has made. */
export function logHandEdits(
  window: LogWindow,
  { backupDir: dir = '', backedUpFiles, keptFiles }: HandEdits,
): void {
  if (backedUpFiles.length > 0) {
    // The count is taken from the whole list, because the formatted one may be cut short.
    const params = { count: backedUpFiles.length, dir, files: formatFileList(backedUpFiles) };
    const what = `${params.count} changed generated file(s) were replaced`;
    const message = `${what}; backups in ${dir}: ${params.files}`;
    log(window, 'warn', 'regenBackup', { messageParams: params, message });
  }
  // Not an else: one generation can back up some files and fail on others, and then both are told.
  if (keptFiles.length > 0) {
    const params = { count: keptFiles.length, files: formatFileList(keptFiles) };
    const message = keptFilesText(keptFiles);
    log(window, 'error', 'regenBackupFailed', { messageParams: params, message });
  }
}

/**
 * Exported so that the same words can be used outside the log.
 */
export const keptFilesText = (keptFiles: readonly string[]): string =>
  `${keptFiles.length} changed generated file(s) were kept and could not be backed up: ${formatFileList(keptFiles)}`;

/**
 * The type leaves out messageKey, so a caller can't replace the key built here.
 */
const log = (
  window: LogWindow,
  level: LogLevel,
  event: string,
  message: Omit<LogMessage, 'messageKey'>,
) => pushLog(window, level, 'codegen', { messageKey: `logs.codegen.${event}`, ...message });
