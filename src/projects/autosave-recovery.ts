import type { UiLanguage } from '../bridge/app-operations.ts';
import type { OpenProjectResult } from '../bridge/project-operations.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { clearAutosave, readAutosave } from './autosave.ts';
import type { ProjectContext } from './project-context.ts';

type OpenedProject = Extract<OpenProjectResult, { success: true }>;

type RecoveryContext = Pick<ProjectContext, 'dialogs' | 'uiLanguage'>;

/** Offers the changes that a crash left behind; the answer holds them if the user wants them. */
export async function applyAutosaveRecovery(
  context: RecoveryContext,
  opened: OpenedProject,
): Promise<OpenedProject> {
  const data = await promptAutosaveRecovery(context, opened.filePath);
  return data ? { ...opened, data, recoveredFromAutosave: true } : opened;
}

async function promptAutosaveRecovery(
  { dialogs, uiLanguage }: RecoveryContext,
  filePath: string,
): Promise<ProjectDocument | undefined> {
  const autosave = await readAutosave(filePath);
  if (!autosave) return undefined;
  const language = uiLanguage();
  const { title, message, detail, buttons } = autosaveRecoveryTexts[language];
  const button = await dialogs.ask({
    title,
    message,
    detail: detail(autosave.savedAt.toLocaleString(language)),
    buttons,
    defaultButton: 0,
    cancelButton: 1,
  });
  // A restored autosave file stays until the next save: the page could crash again.
  if (button === 0) return autosave.data;
  await clearAutosave(filePath);
  return undefined;
}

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
