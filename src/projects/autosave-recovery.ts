import { basename } from 'node:path';
import type { UiLanguage } from '../bridge/app-operations.ts';
import { canceled, type HostFailure } from '../bridge/host-result.ts';
import type { OpenProjectResult } from '../bridge/project-operations.ts';
import { pushLog } from '../platform/log/push-log.ts';
import {
  type AutosaveSearch,
  type AutosaveSnapshot,
  clearAutosave,
  readAutosave,
} from './autosave.ts';
import type { ProjectContext } from './project-context.ts';

type OpenedProject = Extract<OpenProjectResult, { success: true }>;

type RecoveryContext = Pick<ProjectContext, 'projects' | 'dialogs' | 'uiLanguage' | 'window'>;

/**
 * Offers the changes that a crash left behind; the answer holds them if the user wants them. Whoever
 * closes the question has not decided: the project stays closed, and the changes stay where they are.
 */
export async function applyAutosaveRecovery(
  context: RecoveryContext,
  opened: OpenedProject,
): Promise<OpenedProject | HostFailure> {
  const { filePath } = opened;
  const declined = new Set<string>();
  const search: AutosaveSearch = {
    preferred: await context.projects.findRecoveryCopy(filePath),
    except: declined,
    onPutAside: (path) => logCopyKept(context, path),
  };
  // Two editors leave two copies.
  for (;;) {
    const autosave = await readAutosave(filePath, search);
    if (!autosave) return opened;
    const answer = await askForRecovery(context, autosave);
    // The autosave file stays until the next save: the page could crash again.
    if (answer === restore) return { ...opened, data: autosave.data, recoveredFromAutosave: true };
    if (answer !== discard) return canceled;
    declined.add(autosave.path);
    await clearAutosave(filePath);
  }
}

function logCopyKept({ window }: RecoveryContext, path: string): void {
  const messageParams = { file: basename(path) };
  pushLog(window, 'warn', 'project', {
    messageKey: 'logs.project.recoveryCopyKept',
    messageParams,
  });
}

const restore = 0;
const discard = 1;

function askForRecovery(
  { dialogs, uiLanguage }: RecoveryContext,
  { savedAt }: AutosaveSnapshot,
): Promise<number> {
  const language = uiLanguage();
  const { title, message, detail, buttons } = autosaveRecoveryTexts[language];
  return dialogs.ask({
    title,
    message,
    detail: detail(savedAt.toLocaleString(language)),
    buttons,
    defaultButton: restore,
    cancelButton: closed,
  });
}

/** None of the buttons. */
const closed = -1;

const autosaveRecoveryTexts = {
  'en-US': {
    title: 'Recover unsaved changes',
    message: 'Unsaved changes from a previous session were found. Restore them?',
    detail: (time: string) =>
      `Backup time: ${time}\n\nIf you discard them, the backup is deleted and the project opens as last saved.`,
    buttons: ['Restore', 'Discard'],
  },
  'zh-CN': {
    title: '恢复未保存的改动',
    message: '检测到上次未保存的改动备份，是否恢复？',
    detail: (time: string) =>
      `备份时间：${time}\n\n选择“放弃”将删除备份，按上次保存的内容打开工程。`,
    buttons: ['恢复', '放弃'],
  },
} satisfies Record<UiLanguage, unknown>;
