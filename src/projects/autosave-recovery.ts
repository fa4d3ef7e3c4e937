/*
 * Asks the user about autosave copies beside a project file and turns the answer into what gets
 * opened. Both entry points loop: find the next copy, ask, then return or add its path to a set of
 * declined ones that the next search skips. With a readable project, discarding asks for the
 * copy's deletion and the project can open as saved; with a damaged one nothing is deleted, and
 * the copy's data is opened in its place. Closing the question cancels either way.
 */
import { basename } from 'node:path';
import type { UiLanguage } from '../bridge/app-operations.ts';
import { canceled, type HostFailure } from '../bridge/host-result.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { pushLog } from '../platform/log/push-log.ts';
import {
  type AutosaveSearch,
  type AutosaveSnapshot,
  clearAutosave,
  readAutosave,
} from './autosave.ts';
import type { ProjectContext } from './project-context.ts';
import { projectTimeOf } from './project-file.ts';
import type { OpenedProject } from './project-service.ts';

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
  // The search keeps a reference to `declined`, so paths added in the loop count in the next round
  // without a new search.
  const search = await searchFor(context, filePath, declined);
  // Two editors leave two copies.
  for (;;) {
    const autosave = await readAutosave(filePath, search);
    if (!autosave) return opened;
    const answer = await askForRecovery(context, autosave, 'unsaved', opened.data);
    // The autosave file stays until the next save: the page could crash again.
    if (answer === restore) return { ...opened, data: autosave.data, recoveredFromAutosave: true };
    if (answer !== discard) return canceled;
    declined.add(autosave.path);
    // Reading the copy has made it known as this host's own, which lets clearAutosave delete it
    // even if another editor wrote it. Should the deletion fail, `declined` still keeps it from
    // being offered again.
    await clearAutosave(filePath);
  }
}

/**
 * Offers the recovery copies of a project file that can't be read, whatever their age. Nothing when
 * there is none that the user wants. None is deleted.
 */
export async function openDamagedProject(
  context: RecoveryContext,
  filePath: string,
): Promise<OpenedProject | HostFailure | undefined> {
  const declined = new Set<string>();
  // With this flag the project file counts as having time 0, so copies older than the file
  // qualify, too.
  const search = { ...(await searchFor(context, filePath, declined)), isFileDamaged: true };
  for (;;) {
    const autosave = await readAutosave(filePath, search);
    if (!autosave) return undefined;
    // There is no readable document to compare times with, so the text mentions no later save.
    const answer = await askForRecovery(context, autosave, 'damaged');
    if (answer === closed) return canceled;
    if (answer === restore) {
      const opened = await context.projects.openInPlaceOf(filePath, autosave.data);
      return { ...opened, recoveredFromAutosave: true };
    }
    declined.add(autosave.path);
  }
}

const searchFor = async (
  context: RecoveryContext,
  filePath: string,
  declined: ReadonlySet<string>,
): Promise<AutosaveSearch> => ({
  preferred: await context.projects.findRecoveryCopy(filePath),
  except: declined,
  onPutAside: (path) => logCopyKept(context, path),
});

function logCopyKept({ window }: RecoveryContext, path: string): void {
  const messageParams = { file: basename(path) };
  pushLog(window, 'warn', 'project', {
    messageKey: 'logs.project.recoveryCopyKept',
    messageParams,
  });
}

/**
 * This and `discard` are positions in the `buttons` arrays below, so the arrays of each language
 * must keep the same order.
 */
const restore = 0;
const discard = 1;

function askForRecovery(
  { dialogs, uiLanguage }: RecoveryContext,
  { savedAt }: AutosaveSnapshot,
  reason: 'unsaved' | 'damaged',
  saved?: ProjectDocument,
): Promise<number> {
  const language = uiLanguage();
  const { title, message, detail, buttons } = autosaveRecoveryTexts[language][reason];
  const fileTime = saved && projectTimeOf(saved);
  // A copy from 10:00 and a project saved at 10:05 add a sentence with the later time; otherwise
  // an empty string drops that sentence from the text.
  const isFileNewer = fileTime !== undefined && fileTime > savedAt;
  return dialogs.ask({
    title,
    message,
    detail: detail(
      savedAt.toLocaleString(language),
      isFileNewer ? fileTime.toLocaleString(language) : '',
    ),
    buttons,
    defaultButton: restore,
    cancelButton: closed,
  });
}

/** The answer when the question was closed by none of its buttons. */
const closed = -1;

/**
 * `satisfies` demands an entry for each UiLanguage but keeps the exact types, so `detail` stays
 * callable.
 */
const autosaveRecoveryTexts = {
  'en-US': {
    unsaved: {
      title: 'Recover unsaved changes',
      message: 'Unsaved changes from a previous session were found. Restore them?',
      detail: (time: string, laterSave: string) =>
        `Backup time: ${time}${laterSave && `\nThe project was saved later: ${laterSave}`}\n\nIf you discard them, the backup is deleted and the project opens as last saved.`,
      buttons: ['Restore', 'Discard'],
    },
    damaged: {
      title: 'Damaged project file',
      message: 'The project file is damaged, but there is a backup of it. Open the backup?',
      // Gets a second argument from askForRecovery as well, and ignores it.
      detail: (time: string) =>
        `Backup time: ${time}\n\nThe project file is replaced when you save. The backup is kept until then.`,
      buttons: ['Open the backup', 'Do not open'],
    },
  },
  'zh-CN': {
    unsaved: {
      title: '恢复未保存的改动',
      message: '检测到上次未保存的改动备份，是否恢复？',
      detail: (time: string, laterSave: string) =>
        `备份时间：${time}${laterSave && `\n工程在此之后保存过：${laterSave}`}\n\n选择“放弃”将删除备份，按上次保存的内容打开工程。`,
      buttons: ['恢复', '放弃'],
    },
    damaged: {
      title: '工程文件已损坏',
      message: '工程文件无法读取，但找到了它的备份。是否打开备份？',
      detail: (time: string) =>
        `备份时间：${time}\n\n保存时将替换工程文件，在此之前备份会一直保留。`,
      buttons: ['打开备份', '不打开'],
    },
  },
} satisfies Record<UiLanguage, unknown>;
